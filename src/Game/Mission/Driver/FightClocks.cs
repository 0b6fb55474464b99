using System.Globalization;

namespace Velbrand;

/// <summary>How much time the hero has left for his turn, and the guards for their search.</summary>
public sealed class FightClocks : HudPart
{
    private const float LastSeconds = 3;

    public Node CombatTimerPanel = null!, SearchModeAlertPanel = null!;
    public CanvasGroup searchSheet = null!;
    public Label combatTimerText = null!, searchModeText = null!;
    public Image CombatTimerFill = null!;
    public Sprite? usualTime, littleTime;

    private float turnTime;

    /// <summary>In a close-up the words of praise are where the clock is.</summary>
    public override void EachFrame() => searchSheet.Alpha = Mission?.playerController is { IsInCloseUp: true } ? 0 : 1;

    internal void ShowTurn()
    {
        CombatTimerPanel.Active = true;
        PlaceSearch(isBesideTurn: true);
        Dialogues?.MakeRoomForClock();
    }

    internal void ShowSearch()
    {
        SearchModeAlertPanel.Active = true;
        Dialogues?.MakeRoomForClock();
    }

    internal void WriteTurn(float time)
    {
        Sound.Tick(turnTime, time, LastSeconds);
        turnTime = time;
        WriteSeconds(combatTimerText, time, "0");
        CombatTimerFill.Fill = (FightTurn.Length - time) / FightTurn.Length;
        CombatTimerFill.Sprite = time < LastSeconds ? littleTime : usualTime;
    }

    internal void WriteSearch(float time) => WriteSeconds(searchModeText, time, "00");

    /// <summary>One guard may fight while another one searches: in a fight the clock of the turns is in the middle.</summary>
    internal void PlaceSearch(bool isBesideTurn)
    {
        Area turn = CombatTimerPanel.Area!, search = SearchModeAlertPanel.Area!;
        float aside = isBesideTurn ? (turn.Width + search.Width) / 2 : 0;
        search.AnchoredPosition = search.AnchoredPosition with { X = turn.AnchoredPosition.X + aside };
    }

    /// <summary>Seconds and their hundredths.</summary>
    private static void WriteSeconds(Label label, float time, string form)
    {
        int hundredths = (int)(time * 100 + 0.001f);
        Span<char> text = stackalloc char[16];
        (hundredths / 100).TryFormat(text, out int colon, form, CultureInfo.InvariantCulture);
        text[colon] = ':';
        (hundredths % 100).TryFormat(text[(colon + 1)..], out int length, "00", CultureInfo.InvariantCulture);
        label.Write(text[..(colon + 1 + length)]);
    }
}
