namespace Velbrand;

// What vents, crates and clips ask of a hero who climbs.
public sealed partial class PlayerControl
{
    /// <summary>Nobody sees the hero in a vent.</summary>
    public bool CanTargetInAirvent() => !inAirVent && !inAirVentJump;

    /// <param name="playerPos">Where the hero stands before he climbs a crate.</param>
    public void StartAirVentMovement(Vector3 endPos, Vector3 playerPos = default, bool boxJump = false, bool platfromJump = false) =>
        Do(new IntoVent(this, boxJump ? playerPos : Node.Position, endPos) { IsOntoCrate = boxJump, IsOntoPlatform = platfromJump });

    public IEnumerator<Wait> SetBoxJumpAnimation() => deed is IntoVent climb ? climb.StepUpAndClimb() : Enumerable.Empty<Wait>().GetEnumerator();

    public void AirVentClimbFinished() => (deed as IntoVent)?.Arrive();

    public void ChangePositionForBoxJumping() => (deed as IntoVent)?.PullUp();

    /// <summary>The hero stands on his own feet again.</summary>
    public void SetPlayerPosition() => (deed as OutOfVent)?.Arrive();

    public void MakeAirVentJumpFlagFalse() => SetPlayerPosition();

    public void EndAirVentMovement() => (deed as InVent)?.ClimbOut();

    /// <summary>The hero flew against the opening of a vent.</summary>
    public void TriggerJumpIfPlayerColldierWithAirvent()
    {
        if (deed is Leaping { After: not null })
            Do(new Falling(this));
        else
            (deed as Leaping)?.Land(mayRoll: false);
    }

    internal float Ahead => IsFacingRight ? 1 : -1;
}
