namespace Velbrand.Tests;

/// <summary>What other code sees when the hero does something, without a body that does it.</summary>
internal static class Pretending
{
    public static void Pretend(this PlayerControl hero, Func<PlayerControl, Deed>? deed) => hero.deed = deed?.Invoke(hero) ?? new OnFoot(hero);

    public static void PretendToHide(this PlayerControl hero, bool hides = true) =>
        hero.Pretend(hides ? static hero => new Hiding(hero, new PlayerHider()) : null);

    public static void PretendToRide(this PlayerControl hero, bool rides = true) =>
        hero.Pretend(rides ? static hero => new InLift(hero, new ElevatorStop()) : null);
}
