namespace Velbrand;

/// <summary>
/// The turns of a fight. It alone knows whose turn it is and how much of the hero's time is left; the hero and his enemies only report what they
/// do.
/// </summary>
public sealed class FightTurn(EnemyController director)
{
    private const float Usual = 10, InFirstChapter = 15;

    /// <summary>Seconds until the player can have seen that a fight has begun. What he touched before was meant for something else.</summary>
    private const float Surprise = 0.4f;

    private double seenAt;

    /// <summary>The hero may act.</summary>
    public bool IsHeros { get; private set; }

    /// <summary>The player let the hero's time run out: the next hit throws him down from wherever he holds on.</summary>
    public bool HasRunOut { get; private set; }

    /// <summary>The hero was given the turn just before he landed.</summary>
    public bool WaitsForLanding { get; private set; }

    /// <summary>The player has seen that somebody fights the hero.</summary>
    public bool IsSeen => director.World.Time.SeenNow >= seenAt;

    /// <summary>Seconds that the hero has left, or will have in his next turn.</summary>
    public float Left { get; private set; } = Usual;

    /// <summary>Seconds of one turn of the hero.</summary>
    internal static float Length => GameManager.Instance.currentChapterIndex == 1 ? InFirstChapter : Usual;

    private static LevelManager? Mission => LevelManager.Instance;

    private static MainDriver? Hud => Mission?.mainDriver;

    /// <summary>Somebody fights the hero.</summary>
    public void Begin() => seenAt = director.World.Time.SeenNow + Surprise;

    /// <summary>The hero may act, and his clock runs.</summary>
    /// <param name="afterFall">A guard was struck down: the hero's leap may still be under way.</param>
    public void GiveTo(PlayerControl hero, bool afterFall)
    {
        IsHeros = true;
        HasRunOut = false;
        if (!hero.inCombatMode || Hud is not { CombatTimerPanel.Active: false } hud)
            return;
        if (hero.IsJumping && (afterFall || hero.isFallingFromMidAirShoot || hero.inJumpEndAnim))
        {
            WaitsForLanding = true;
            return;
        }
        hero.playerJumpedOrDashed = false;
        if (!hero.enableCombatTimer || Lessons.StopsClock)
            return;
        hud.ShowCombatTimerText();
        hud.UpdateCombatTimerText(Length);
    }

    /// <summary>Somebody's aim is steady, or the hero is offered a blow: the world waits until he has acted.</summary>
    public void WaitForHero() => Mission?.timeManager.Pause(this);

    /// <summary>The hero has acted, or nobody fights him any more.</summary>
    public void GoOn() => Mission?.timeManager.Resume(this);

    /// <summary>The hero does something: everybody who aims at him answers.</summary>
    public void HeroActs()
    {
        GoOn();
        Take();
        director.ShootBullet();
    }

    /// <summary>The hero's action is over, and it is everybody else's turn.</summary>
    public void HeroIsDone(PlayerControl hero)
    {
        Take();
        director.UpdateEnemiesTurn();
        if (!WaitsForLanding)
            return;
        GiveTo(hero, false);
        WaitsForLanding = false;
    }

    /// <summary>The hero has no turn, and a full one next time.</summary>
    public void Take()
    {
        IsHeros = false;
        Wind();
        Hud?.DisableCombatTimerText();
    }

    /// <summary>Nobody fights the hero any more.</summary>
    public void End()
    {
        Take();
        HasRunOut = WaitsForLanding = false;
        director.LowerGuns();
        GoOn();
    }

    /// <summary>A staggering hero does not hold on to anything that the next hit could throw him from.</summary>
    public void ForgetRunOut() => HasRunOut = false;

    /// <summary>The hero's time starts again.</summary>
    public void Wind() => Left = Length;

    /// <summary>Called in each physics step.</summary>
    public void Pass(PlayerControl hero)
    {
        if (!hero.inCombatMode)
        {
            GoOn();
            return;
        }
        if (!IsHeros && hero.HasDone)
        {
            // The hero was still busy when he was given this turn, or nobody is on his feet who could give him one.
            if (director.IsHerosMove())
                GiveTo(hero, false);
            // Whoever is on his way to the hero cannot wait for him.
            else
                GoOn();
        }
        // Nobody can use his time while he lies on the floor.
        if (!IsHeros || HasRunOut || hero.IsPlayerFallDown || IsHeld(hero))
            return;
        if (Left > 0)
        {
            Left = MathF.Max(0, Left - Clock.Step);
            Hud?.UpdateCombatTimerText(Left);
            return;
        }
        hero.AutomaticTurnCompletion();
    }

    /// <summary>The hero's time ran out without an action.</summary>
    public void RunOut(PlayerControl hero)
    {
        director.SetVantrelParametersAfterPlayerAutomaticTurnCompletion();
        HasRunOut = true;
        HeroActs();
        HeroIsDone(hero);
    }

    /// <summary>
    /// Cut-scenes stop the clock for everybody. A text that appears does so only in the easier game, and so do talks, lessons and rounds of the
    /// camera that hide the clock.
    /// </summary>
    private static bool IsHeld(PlayerControl hero) => hero.PausedByNarratveEnemy || Hud is { showingCutscene: true }
        || (!GameManager.Instance.hardLevelSelected && (!hero.enableCombatTimer || Lessons.StopsClock
            || DialogueController.instance is { isTyping: true } or { isHUDActive: false }));
}
