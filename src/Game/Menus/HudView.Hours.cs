namespace Velbrand;

// Goods that run out by the hour, and the honour won in raids.
public sealed partial class HudView
{
    private const int Hour = 3600;

    /// <summary>In the store the bar also shows goods that the player does not have, if they can be bought there.</summary>
    public bool ShowsEverything
    {
        get;
        set
        {
            field = value;
            UpdateShieldTimer();
        }
    }

    public void UpdateShieldTimer()
    {
        ShowHours(shieldText, RaidEntry.CanBeRaided ? Player.shieldEndTime : 0, StoreModel.StoreType.Shield);
        ShowHours(energyText, Player.energyFreeTime, StoreModel.StoreType.Energy);
    }

    private IEnumerator<Wait> KeepHours()
    {
        while (true)
        {
            UpdateShieldTimer();
            yield return 1;
        }
    }

    /// <summary>Shows the hours that are left, rounded up.</summary>
    private void ShowHours(Label? text, long end, StoreModel.StoreType kind)
    {
        int hours = (int)Math.Max(0, (end - ServerTimer.Instance.ServerTimeStamp + Hour - 1) / Hour);
        text?.Node.Parent?.Active = hours > 0 || (ShowsEverything && CurrencyStoreScreen.Sells(kind));
        text?.Text = HoursText(hours);
    }

    /// <summary>"7 hr".</summary>
    internal static string HoursText(int hours) => LocalizationManager.Instance.GetText("uiHours").Replace("#", Invariant.Text(hours));

    private void ShowHonour()
    {
        honorPanel?.Active = Player.attacksWon > 0 || Player.gameSession is { recentBattleAttackId.Length: > 0 };
        honorText?.Number = Player.honorPoints;
    }
}
