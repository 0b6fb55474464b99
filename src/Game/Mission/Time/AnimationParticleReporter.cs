namespace Velbrand;

/// <summary>Scenery that stands still while the logic pause is on: all animations and particles on its object and below it.</summary>
public sealed class AnimationParticleReporter : Component
{
    public override void FirstFrame()
    {
        if (LevelManager.Instance?.environmentalObjectsHandler is not { } scenery)
            return;
        scenery.animators.AddRange(Node.GetAllBelow<Animator>(hidden: true));
        scenery.particleSystems.AddRange(Node.GetAllBelow<Particles>(hidden: true));
    }
}
