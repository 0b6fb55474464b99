/*
 * Checks which icons show over guards and things, and which one the action button offers. Icons
 * are switched through a guard's enemyBehaviour or by activating a Clickable, and the button keeps
 * its choice in CurrentClickableObject. That choice depends on the kind of icon first and on the
 * distance to the hero among guards to shoot at. When the chosen icon goes away, the button must
 * fall back to another that still shows, or to null.
 */
namespace Velbrand.Tests;

/// <summary>The icons over a guard.</summary>
public sealed class IconTests : IDisposable
{
    private readonly GuardStage stage = new();
    private readonly SingleActionController button;

    public IconTests()
    {
        stage.Wall(20);
        stage.Wall(260);
        stage.Floor(0, 300);
        button = new Node("Button").Add<SingleActionController>();
        // The mission gets the button before a test shows its first icon, so that the button hears
        // of each one.
        stage.Mission.singleActionController = button;
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void One_icon_at_a_time_and_the_action_button_offers_it()
    {
        EnemyPatrol guard = stage.Guard(100);
        EnemyAttackBehaviour icons = guard.enemyBehaviour;
        icons.SetVisibilityStatusForShootButton(true);
        icons.SetVisibilityStatusForKnifeButton(true);
        // The argument is the icon to keep; null, as further down, hides them all.
        icons.DisableStatusForButtons(guard.knifeButton);
        Assert.Equal(["knife"], Shown(guard));
        Assert.Same(guard.knifeButton, button.CurrentClickableObject);

        // The shoot icon is hidden already, so switching it off again must not take the knife from
        // the button.
        icons.SetVisibilityStatusForShootButton(false);
        Assert.Same(guard.knifeButton, button.CurrentClickableObject);
        icons.DisableStatusForButtons(null);
        Assert.Empty(Shown(guard));
        Assert.Null(button.CurrentClickableObject);
    }

    [Theory]
    [InlineData(100, 180)]
    [InlineData(180, 100)]
    public void The_action_button_shoots_at_the_nearest_guard(float first, float second)
    {
        stage.PutHero(60);
        // The rows swap the order in which the guards are made: from the hero at 60, the one at
        // 100 is nearer than the one at 180 either way.
        EnemyPatrol[] guards = [stage.Guard(first), stage.Guard(second)];
        foreach (EnemyPatrol guard in guards)
            guard.enemyBehaviour.SetVisibilityStatusForShootButton(true);
        EnemyPatrol near = guards.MinBy(static guard => guard.Node.Place.X)!, far = guards.MaxBy(static guard => guard.Node.Place.X)!;
        Assert.Same(near.shootButton, button.CurrentClickableObject);

        near.enemyBehaviour.SetVisibilityStatusForShootButton(false);
        Assert.Same(far.shootButton, button.CurrentClickableObject);
    }

    /// <summary>Whichever icon showed first, and however near the other is.</summary>
    [Theory]
    [InlineData(ClickableType.kActionEnemyKnife, ClickableType.kActionDoor)]
    [InlineData(ClickableType.kActionDoor, ClickableType.kActionElevator)]
    [InlineData(ClickableType.kActionCollectSafe, ClickableType.kActionLadder)]
    [InlineData(ClickableType.kActionElevator, ClickableType.kActionEnemyShoot)]
    [InlineData(ClickableType.kActionEnemyShoot, ClickableType.kActionShootableProp)]
    public void The_action_button_is_for_the_most_urgent_thing(ClickableType first, ClickableType second)
    {
        // The less urgent icon is made first and stands nearer. Hiding and showing it again makes
        // it the latest as well, so neither order nor distance can explain the choice.
        Clickable near = Show(second, 60), far = Show(first, 80);
        Assert.Same(far, button.CurrentClickableObject);
        near.Node.Active = false;
        near.Node.Active = true;
        Assert.Same(far, button.CurrentClickableObject);
        far.Node.Active = false;
        Assert.Same(near, button.CurrentClickableObject);

        static Clickable Show(ClickableType type, float x)
        {
            Clickable icon = new Node("icon") { Place = new(x, 0) }.Add<Clickable>();
            icon.clickType = type;
            return icon;
        }
    }

    /// <summary>Both show beside guards and devices too, and anything else at which the hero stands keeps them away.</summary>
    [Fact]
    public void A_ladder_shows_beside_a_ladder_and_a_lift_beside_a_crate()
    {
        ClickableType[] all = Enum.GetValues<ClickableType>(), attacks = [.. all.Where(static type => type.IsAttack())];
        // Each kind of icon is tried in turn. The attacks have one more appended at the end, so
        // they are sorted to match the order of the enum values.
        Assert.Equal(attacks.Append(ClickableType.kActionLadder).Order(), all.Where(new LadderStop().canShowIcon));
        Assert.Equal(attacks.Append(ClickableType.kActionMovingBox).Order(), all.Where(new ElevatorStop().canShowIcon));
    }

    [Fact]
    public void Under_a_dog_the_action_button_offers_no_blow_at_another_guard()
    {
        EnemyPatrol dog = stage.Guard(100, "dogs"), guard = stage.Guard(110);
        PlayerControl hero = stage.PutHero(103);
        guard.enemyBehaviour.SetVisibilityStatusForStabButton(true);
        // The guard's stab icon is on before the dog brings the hero down. It is only held back
        // meanwhile, and the button offers it again after the tap without its being shown anew.
        hero.FallDown(dog, hero.Node.Position, 0);
        dog.EnemyKickFinished();
        Assert.Null(button.CurrentClickableObject);
        hero.OnMultiTap();
        Assert.Same(guard.stabButton, button.CurrentClickableObject);
    }

    [Fact]
    public void An_icon_makes_room_for_the_gauge()
    {
        EnemyPatrol guard = stage.Guard(100);
        guard.enemyBehaviour.SetVisibilityStatusForStabButton(true);
        float usual = guard.stabButton!.Node.Position.Y;
        guard.modeIndicator!.Node.Active = true;
        guard.enemyBehaviour.CheckAndAdjustWeaponIconPosition();
        // The 3 is an int here, so it means three decimal places and not a tolerance of 3.
        Assert.Equal(usual + 5, guard.stabButton.Node.Position.Y, 3);
        guard.modeIndicator.Node.Active = false;
        // The second call must bring the icon back to its usual height, so the shift of 5 does not
        // add up.
        guard.enemyBehaviour.CheckAndAdjustWeaponIconPosition();
        Assert.Equal(usual, guard.stabButton.Node.Position.Y, 3);
    }

    [Theory]
    [InlineData(90, false, 1)]
    [InlineData(110, false, -1)]
    [InlineData(90, true, 1)]
    [InlineData(110, true, -1)]
    public void The_foot_on_the_icon_kicks_away_from_the_hero(float hero, bool left, float side)
    {
        EnemyPatrol guard = stage.Guard(100, left: left);
        stage.Hero.Node.Position = new(hero, 0, 0);
        guard.enemyBehaviour.SetVisibilityStatusForKickActionButton(true);
        // A guard who faces left is mirrored, and his icons with him, so the scale in the world
        // counts: for a hero at 90 it must be positive whichever way the guard looks.
        Assert.Equal(side, MathF.Sign(guard.kickActionButton!.Node.WorldScale.X));
    }

    /// <summary>
    /// Names come in the order of this array, not in the order in which the icons were shown. Each
    /// of the seven icons has to exist on the guard, or the lookup throws.
    /// </summary>
    private static string[] Shown(EnemyPatrol guard) =>
        [.. new[] { guard.stabButton, guard.shootButton, guard.knifeButton, guard.shoeKnifeButton, guard.poisonDartButton, guard.handActionButton, guard.kickActionButton }
            .Where(icon => icon!.Node.IsShown).Select(icon => icon!.Node.Name)];
}
