namespace Velbrand;

// What the hero does now, and how other code asks for it.
public sealed partial class PlayerControl
{
    private readonly OnFoot onFoot;
    internal Deed deed;

    public PlayerControl() => deed = onFoot = new(this);

    /// <summary>The hero's deed, by name.</summary>
    public string Doing => deed.GetType().Name;

    /// <summary>What the hero holds on to, whatever else he does.</summary>
    private AnyDeed Hold => deed.From ?? deed;

    public bool inBulletImpact => deed is Staggering;

    public bool isShooting => deed is Shooting;

    public bool isGroundShoot => deed is Shooting { IsLow: true };

    public bool isThrowing => deed is Throwing;

    /// <summary>False while a throw is being prepared.</summary>
    public bool isCufflinkMinePlaced => deed is not Throwing { HasThrown: false };

    public bool playerInsiderElevator => deed is InLift;

    public bool isPlayerHacking => deed is Hacking;

    public SecurityRoom? currentHackingComputer => (deed as Hacking)?.Computer;

    public bool playerCollectingSafe => deed is OpeningSafe;

    public bool isInLadder => IsInLadder;

    public bool isRopeWalk => deed is OnRope;

    /// <summary>The hero is on his way onto a ladder or off it.</summary>
    public bool playerMovingInLadder => deed is OnLadder { IsCarried: true } or OnRope { IsCarried: true };

    public LadderStop? currentLadderStop => (Hold as OnLadder)?.Stop;

    public Vector3 playerPosInLadder => currentLadderStop?.Node.Position ?? default;

    public bool IsInAirVent => deed is InVent;

    public bool inAirVent => deed is InVent;

    /// <summary>The hero is on his way into a vent, onto a crate or a platform, or out of a vent.</summary>
    public bool inAirVentJump => deed is IntoVent or OutOfVent { IsOut: false };

    public bool jumpingOnToBox => deed is IntoVent { IsOntoCrate: true };

    public bool jumpingOnPlatform => deed is IntoVent { IsOntoPlatform: true };

    public Vector3 airVentEndPosition => deed is IntoVent climb ? climb.Goal : default;

    /// <summary>Where the hero stood before he climbed.</summary>
    public Vector3 playerStartPosition => deed switch { IntoVent climb => climb.Start, InVent vent => vent.Entrance, _ => default };

    /// <summary>Starts another deed. What the hero did until now is cut off.</summary>
    internal void Do(Deed next) => AnyDeed.Change(ref deed, next, isCutOff: true);

    /// <summary>The hero has finished a deed, unless something else took him over meanwhile.</summary>
    internal void GoOn(Deed done, Deed? next)
    {
        if (deed == done)
            AnyDeed.Change(ref deed, next ?? (Deed?)done.From ?? onFoot, isCutOff: false);
    }
}
