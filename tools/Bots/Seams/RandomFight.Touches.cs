/*
 * Plays the fight one random touch at a time. The loops in Play and FightBoss call Touch, which
 * draws a row from a weighted table, writes its name into the story, runs it through the player's
 * hands and lets Read clear whatever now covers the screen. Choices come from the seeded chance,
 * so a changed weight or order of rows gives the same seed another fight. Begin must have set the
 * game, hands and reader first.
 */
namespace Velbrand.Bots;

// What the player does.
internal sealed partial class RandomFight
{
    /// <summary>Seconds after which a turn is over.</summary>
    private const float Turn = 11;

    /// <summary>
    /// Weights are relative: Touch sums them at each draw, so a new row needs no other change.
    /// </summary>
    private static readonly (int Weight, string Name, Action<RandomFight> Do)[] touches =
    [
        (14, "leaps", static fight => fight.hands.Leap()),
        (10, "dashes at a guard", static fight => fight.DashAtGuard()),
        (8, "pushes the stick", static fight => fight.hands.Push()),
        (16, "taps a guard", static fight => fight.hands.TapGuard()),
        (12, "taps an icon", static fight => fight.TapIconInView()),
        (18, "presses the button", static fight => fight.hands.PressAction()),
        (8, "taps anywhere", static fight => fight.hands.TapAnywhere()),
        (10, "takes a weapon", static fight => fight.TakeWeapon()),
        (5, "throws", static fight => fight.Throw()),
        (4, "taps the glasses", static fight => fight.hands.TapGlasses()),
        (3, "lets his time run out", static fight => fight.game.Wait(Turn)),
        (2, "pauses", static fight => fight.Pause()),
        (2, "looks away", static fight => fight.hands.LookAway()),
        (1, "fumbles", static fight => fight.hands.Fumble()),
    ];

    private void Touch()
    {
        // The weights add up to 113, so the dice shows 0 to 112 and the loop stops before the
        // table ends. A 30 loses 14, then 10, and the 6 left is below 8: he pushes the stick.
        int dice = chance.Next(touches.Sum(static touch => touch.Weight)), i = 0;
        for (; dice >= touches[i].Weight; i++)
            dice -= touches[i].Weight;
        Tell($"{touches[i].Name} ({Hero.Doing})");
        touches[i].Do(this);
        Read();
        // Often the next touch meets what this one has begun.
        if (IsRunning && chance.Happens(0.6))
            game.Wait(chance.Between(0, 3));
    }

    /// <summary>Texts, lessons and the pause menu must not keep the player from the fight.</summary>
    private void Read()
    {
        if (!IsRunning)
            return;
        // This comes before the look at the glasses, so the menu is closed even while they are on.
        if (Mission.mainDriver?.pauseScreen is { Gone: false })
            ClosePause();
        // Through the glasses nobody can move.
        if (Mission.cameraController?.GetState() == CameraController.CameraState.ARMode)
            return;
        if (DialogueController.instance is { displaying: true } || Mission.mainDriver is { showingCutscene: true } || game.World.FindFirst<WeaponUnlockScreen>() is not null)
            reader.Listen();
    }

    private void DashAtGuard()
    {
        // With no guard alive MinBy gives null, and the touch passes without a dash.
        if (Guards.Where(static guard => !guard.isEnemyDied).MinBy(guard => Vector2.Distance(guard.Node.Place, Hero.Node.Place)) is { } guard)
            hands.Dash(guard.Node.Place - Hero.Node.Place);
    }

    private void TapIconInView()
    {
        if (game.World.FindAll<Clickable>().FindAll(icon => Vector2.Distance(icon.Node.Place, Hero.Node.Place) < 40) is { Count: > 0 } icons)
            hands.TapPlace(chance.Any(icons).Node.Place);
    }

    private void TakeWeapon()
    {
        hands.TapWeapon();
        game.Wait(0.4f);
        hands.TapWeapon();
    }

    /// <summary>A grenade or a mine, if the hero holds one.</summary>
    private void Throw() => hands.TapPlace(Hero.Node.Place + new Vector2(chance.Between(-35, 35), chance.Between(1, 10)));

    /// <summary>
    /// Leaves the menu open; the Read that follows in Touch closes it.
    /// </summary>
    private void Pause()
    {
        game.World.Touches.PressBack();
        game.Wait(chance.Between(0.1f, 1));
    }

    private void ClosePause()
    {
        game.World.Touches.CancelAll();
        new MenuPlayer(game).Press("sheet/resume");
        game.Wait(0.2f);
    }
}
