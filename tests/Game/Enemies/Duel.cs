using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>A hero with a pistol and some guards in a long room, played by touches alone.</summary>
internal sealed class Duel : IDisposable
{
    public const float Floor = 40;

    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
    private readonly Hand hand;

    /// <param name="places">Where guards stand and look at the hero; the others are sent away.</param>
    public Duel(float hero, params float[] places)
    {
        Game = new PlayedGame(BuiltContent.All, folder, 1);
        Game.Open(Game.World.Resources.Load<LevelTable>("Level3")!);
        hand = new Hand(Game, 7);
        SkilledPlayer = new SkilledPlayer(Game);
        SkilledPlayer.Listen();
        Game.Until(() => All.Count >= 12, 10, "sees the guards come");
        Guards = All.FindAll(static guard => guard.id is 3 or 4 or 5 or 6).GetRange(0, places.Length);
        foreach (EnemyPatrol other in All.Except(Guards).ToArray())
        {
            All.Remove(other);
            other.Node.Destroy();
        }
        Hero.lifes = Hero.totalLives = 100_000;
        Stand(hero);
        for (int i = 0; i < places.Length; i++)
            Put(Guards[i], places[i], Floor);
        Game.Framed += () => WasShotAt |= Game.World.FindFirst<Bullet>() is not null;
    }

    public PlayedGame Game { get; }

    public SkilledPlayer SkilledPlayer { get; }

    public PlayerControl Hero => Game.Hero;

    public List<EnemyPatrol> Guards { get; }

    /// <summary>A bullet has left.</summary>
    public bool WasShotAt { get; private set; }

    public bool IsWorldHeld => Game.Mission.timeManager.IsPaused;

    private List<EnemyPatrol> All => Game.Mission.enemyController.enemiesList;

    /// <summary>An enemy aims at the hero, and the world waits for his action.</summary>
    public void WaitForTurn() => Game.Until(() => Hero.isPlayersTurn && IsWorldHeld && Guards.Exists(static guard => guard.shooted), 15, "waits for his turn");

    public void Tap(Vector2 place) => hand.Tap(Game.Mission.mainDriver!.mainCamera!.ToScreen(place));

    /// <summary>The camera follows the hero.</summary>
    public void Stand(float x, float floor = Floor)
    {
        Hero.rigidBody.MoveTo(new(x, floor + 0.2f));
        Game.Wait(1.5f);
    }

    /// <summary>The guards stand there, one behind the other, and look at the hero.</summary>
    public void Place(float x, float floor)
    {
        foreach (EnemyPatrol guard in Guards)
        {
            Put(guard, x, floor);
            x += 4 * MathF.Sign(x - Hero.Node.Place.X);
        }
    }

    /// <summary>For the messages of failed tests.</summary>
    public string Describe() => FormattableString.Invariant($"he is at {Hero.Node.Place} in {Hero.Animator.State}, fights {Hero.inCombatMode}, turn {Hero.isPlayersTurn} {Hero.counter:0.0} s")
        + string.Concat(Guards.Select(static guard => FormattableString.Invariant($"; {guard.id} at {guard.Node.Place} in {guard.animator.State}, {guard.currentState}")));

    public void Dispose()
    {
        Game.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private void Put(EnemyPatrol guard, float x, float floor)
    {
        guard.Node.Position = new(x, floor, guard.Node.Position.Z);
        guard.Node.Active = true;
        guard.CalculateBounds(0);
        guard.GetRoomBounds();
        guard.IsFacingRight = x < Hero.Node.Place.X;
    }
}
