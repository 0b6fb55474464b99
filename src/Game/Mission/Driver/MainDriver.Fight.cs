using System.Globalization;

namespace Velbrand;

// What a fight shows: whose turn it is and for how long, hits, ammunition.
public sealed partial class MainDriver
{
    private const float LastSeconds = 3, HurtFade = 1;

    public Node CombatTimerPanel = null!, SearchModeAlertPanel = null!;
    public Label combatTimerText = null!, searchModeText = null!;
    public Label? gasRoomTimerText;
    public Image CombatTimerFill = null!;
    public Sprite? usualTime, littleTime;
    public CanvasGroup hurtEffect = null!;
    public Node? playerHealthGlow, healthBarPartitioner_prefab;
    public WeaponSlide? weaponSelectionScript;
    public Image? SelectedWeapon;
    public Lives? lives;
    public Node? playerArmor;
    public Image? armorLifeProgress;

    /// <summary>The hero has found the armour.</summary>
    public bool armorUnlocked;

    /// <summary>In the second chapter the hero has no armour before he finds it.</summary>
    internal bool HasArmour => armorUnlocked || Manager.currentChapterIndex != 2;

    private Tween? hurtEffectFade;
    private float turnTime;

    public void EnterCombatMode()
    {
        SetArButtonInteractable(false);
        Dialogues?.EndStealthLesson();
    }

    public void ExitCombatMode()
    {
        SetArButtonInteractable(true);
        PlaceSearchTime(isBesideClock: false);
    }

    public void ShowCombatTimerText()
    {
        CombatTimerPanel.Active = true;
        PlaceSearchTime(isBesideClock: true);
        Dialogues?.MakeRoomForClock();
    }

    public void DisableCombatTimerText() => CombatTimerPanel.Active = false;

    /// <param name="time">Seconds left of the hero's turn.</param>
    public void UpdateCombatTimerText(float time)
    {
        Sound.Tick(turnTime, time, LastSeconds);
        turnTime = time;
        WriteSeconds(combatTimerText, time, "0");
        CombatTimerFill.Fill = (FightTurn.Length - time) / FightTurn.Length;
        CombatTimerFill.Sprite = time < LastSeconds ? littleTime : usualTime;
    }

    public void ShowSearchModeTimerText()
    {
        SearchModeAlertPanel.Active = true;
        Dialogues?.MakeRoomForClock();
    }

    public void DisableSearchModeTimerText() => SearchModeAlertPanel.Active = false;

    /// <param name="time">Seconds until the guards stop looking for the hero.</param>
    public void UpdateSearchModeTimerText(float time) => WriteSeconds(searchModeText, time, "00");

    public void UpdateGasTimerText(int time) => gasRoomTimerText?.Number = time;

    public void ShowHurtEffect(int damageTaken)
    {
        if (damageTaken <= 0)
            return;
        hurtEffect.Alpha = 1;
        playerHealthGlow?.Active = true;
        HideHurtEffect();
        if (Session.userInfo is { vibrationOn: true })
            Device.Vibrate?.Invoke();
    }

    public void HideHurtEffect()
    {
        hurtEffectFade?.Destroy();
        hurtEffect.Node.Active = true;
        hurtEffectFade = hurtEffect.FadeTo(0, HurtFade).Ease(Ease.Linear).Then(() =>
        {
            hurtEffect.Node.Active = false;
            playerHealthGlow?.Active = false;
        });
    }

    /// <summary>Shows the ammunition left for the weapon in the hero's hand.</summary>
    public void UpdateAmmoInHud(bool status, bool changeWeapon)
    {
        if (!status)
            return;
        player = Mission?.playerController;
        if (player is not { } hero || weaponSelectionScript is not { } bar)
            return;
        bar.SetAmmoTextForSelectedWeapon(hero.availableAmmoCount);
        if (!bar.Node.IsShown)
            return;
        if (hero.availableAmmoCount == 0 && hero.weaponType != WeaponType.Knife && changeWeapon)
            bar.SetOutOfAmmoImage();
        else
            bar.SetNormalAmmoImage();
    }

    /// <summary>Divides a bar on the screen: one line after each full part.</summary>
    public void PartitionHealthBar(float totalHP, Node parent)
    {
        const float part = GameConstants.HEALTH_SPLIT_THRESHOLD;
        if (healthBarPartitioner_prefab is not { } template)
            return;
        for (float health = part; health < totalHP; health += part)
        {
            Node line = template.Copy(parent);
            line.Active = true;
            Area area = line.Area!;
            (area.AnchorMin, area.AnchorMax, area.Pivot) = (new(health / totalHP, 0), new(health / totalHP, 1), new(0.5f));
            (area.AnchoredPosition, area.ExtraSize) = (Vector2.Zero, new(3, 0));
        }
    }

    public void EnableSelectedWeaponAnimation() => AnimateSelectedWeapon(true);

    public void DisableSelectedWeaponAnimation() => AnimateSelectedWeapon(false);

    /// <summary>Has no effect, like the two below: the weapon bar shows all of it.</summary>
    public void UpdateSelectedWeaponInHUd(Sprite? weapon, bool isArMode, bool status)
    {
    }

    public void EnableOrDisableWeaponSelectionPanel(bool status)
    {
    }

    public void UpdateUnlockedWeapons()
    {
    }

    public void UpdateUmbrellaGunBulletsBlockedCount() => player = Mission?.playerController;

    /// <summary>One guard may fight while another one searches: in a fight the clock of the turns is in the middle.</summary>
    private void PlaceSearchTime(bool isBesideClock)
    {
        Area clock = CombatTimerPanel.Area!, search = SearchModeAlertPanel.Area!;
        float aside = isBesideClock ? (clock.Width + search.Width) / 2 : 0;
        search.AnchoredPosition = search.AnchoredPosition with { X = clock.AnchoredPosition.X + aside };
    }

    private void AnimateSelectedWeapon(bool isOn) => SelectedWeapon?.Node.Parent?.Get<Animator>()?.On = isOn;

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
