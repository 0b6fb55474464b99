using System.Globalization;

namespace Velbrand;

// What a fight shows: whose turn it is and for how long, hits, ammunition.
public sealed partial class MainDriver
{
    /// <summary>Seconds of a turn; the first chapter gives more time.</summary>
    private const float Turn = 10, FirstTurn = 15;

    public Node CombatTimerPanel = null!, SearchModeAlertPanel = null!;
    public Label combatTimerText = null!, searchModeText = null!;
    public Label? gasRoomTimerText;
    public Image CombatTimerFill = null!;
    public CanvasGroup hurtEffect = null!;
    public Node? playerHealthGlow;
    public WeaponSlide? weaponSelectionScript;
    public Lives? lives;
    public Node? playerArmor;
    public Image? armorLifeProgress;

    /// <summary>He has found the armour.</summary>
    public bool armorUnlocked;

    public void ShowCombatTimerText() => CombatTimerPanel.Active = true;

    public void DisableCombatTimerText() => CombatTimerPanel.Active = false;

    /// <param name="time">Seconds left of the hero's turn.</param>
    public void UpdateCombatTimerText(float time)
    {
        combatTimerText.Text = Seconds(time, "0");
        float turn = GameManager.Instance.currentLevelCode == "L1" ? FirstTurn : Turn;
        CombatTimerFill.Fill = (turn - time) / turn;
    }

    public void ShowSearchModeTimerText() => SearchModeAlertPanel.Active = true;

    public void DisableSearchModeTimerText() => SearchModeAlertPanel.Active = false;

    /// <param name="time">Seconds until they stop looking for him.</param>
    public void UpdateSearchModeTimerText(float time) => searchModeText.Text = Seconds(time, "00");

    public void UpdateGasTimerText(int time) => gasRoomTimerText?.Number = time;

    // Seconds and their hundredths
    private static string Seconds(float time, string form)
    {
        int hundredths = (int)(time * 100 + 0.001f);
        return $"{(hundredths / 100).ToString(form, CultureInfo.InvariantCulture)}:{hundredths % 100:00}";
    }
}
