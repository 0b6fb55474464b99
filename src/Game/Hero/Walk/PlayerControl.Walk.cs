namespace Velbrand;

// What other code asks of a hero on foot.
public sealed partial class PlayerControl
{
    internal const string Speed = "Speed";

    internal Sneaking Sneaking => field ??= new(this);

    public bool IsSneakWalking { get => Sneaking.IsOn; set => Sneaking.IsOn = value; }

    public bool CanSneakWalk() => Sneaking.IsPossible();

    public void StopSneakWalk() => Sneaking.Stop();

    internal HeroSounds Sounds { get; private set; } = null!;

    /// <summary>How the hero's steps sound on the floor that he walks on, and while he pushes a crate.</summary>
    public string footsteps { get => Sounds.Steps; set => Sounds.Steps = value; }
    public string footstepsPushing { get => Sounds.Pushing; set => Sounds.Pushing = value; }

    public void UpdateWalk() => onFoot.Step();
}
