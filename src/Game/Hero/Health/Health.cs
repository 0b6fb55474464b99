namespace Velbrand;

/// <summary>The hero's health and armour, and the bars that show them: one over his head, two on the screen.</summary>
internal sealed class Health(PlayerControl hero)
{
    private LifeBar? bar;

    public int Left { get; set; }

    public int Full { get; set; } = 1500;

    public int Armour { get; set; }

    /// <summary>Nothing hurts the hero.</summary>
    public bool IsSafe { get; set; }

    /// <summary>Fill of the armour's bar for each point.</summary>
    public float ArmourPart { get; private set; }

    /// <summary>Where the bar belongs: some deeds move it.</summary>
    public Vector3 BarPlace { get; private set; }

    /// <summary>The health lost by a hit stays marked for a moment.</summary>
    public LossMark? Loss => bar?.Loss;

    private static LevelManager? Mission => LevelManager.Instance;

    /// <summary>Called once the hero's health is known.</summary>
    public void SetUpBar()
    {
        if (bar is not null || hero.HealthProgressBar is not { } fill || hero.HealthPointsBg is not { } badge)
            return;
        BarPlace = badge.LocalPosition;
        bar = new LifeBar(hero, fill, hero.damageTakenBar, Full);
        Mission?.PartitionHealthBar(Full, badge, 34);
        if (Mission?.mainDriver is { lives.lifesProgressBar: { } onScreen } driver)
            driver.PartitionHealthBar(Full, onScreen.Node);
        Show();
    }

    public void PutOnArmour(int full)
    {
        if (full <= 0)
            return;
        Armour = GameManager.Instance.extenedGamePlayLevel ? GameManager.Instance.lv7PlayerArmor : full;
        ArmourPart = 1f / full;
        if (Mission?.mainDriver is not { } driver)
            return;
        driver.playerArmor?.Active = true;
        ShowArmour();
        if (driver.armorLifeProgress is { } onScreen && onScreen.Node.ChildCount == 0)
            driver.PartitionHealthBar(full, onScreen.Node);
        driver.armorUnlocked = true;
    }

    public void Show()
    {
        bar?.Show(Left);
        Mission?.mainDriver?.lives?.UpdatePlayerLife((float)Left / Full);
    }

    public void ShowArmour() => Mission?.mainDriver?.armorLifeProgress?.Fill = Armour * ArmourPart;

    public void Add(int life)
    {
        if (Left < Full)
        {
            Mission?.UpdateAnalyticsData("HealthCollected", 1);
            Left = Math.Min(Full, Left + life);
        }
        Show();
    }

    /// <summary>Takes a hit. False when it killed the hero.</summary>
    public bool Take(int damage, bool ignoresArmour)
    {
        if (damage > 0)
        {
            if (!ignoresArmour && Armour >= 1 && ArmourTakes(ref damage))
                return true;
            Lessons.HeroIsHit(hero);
            Mission?.mainDriver?.ShowHurtEffect(damage);
            Left -= damage;
        }
        Left = Math.Max(0, Left);
        return Left > 0;
    }

    /// <summary>True when the armour takes all of the damage; otherwise the rest goes to the hero's health.</summary>
    private bool ArmourTakes(ref int damage)
    {
        int left = Armour - damage;
        Armour = Math.Max(0, left);
        ShowArmour();
        if (GameManager.Instance.gameSessionHandler.userInfo is { vibrationOn: true })
            Device.Vibrate?.Invoke();
        if (left > 0)
        {
            Lessons.HeroIsHit(hero);
            return true;
        }
        damage = -left;
        return false;
    }
}
