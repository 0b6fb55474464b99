/*
 * A trigger zone swaps the two loop names kept on the hero while he is inside, and sets the
 * hard-floor names when he leaves. It plays nothing itself: the hero's own step code reads the
 * names when it starts a loop.
 */
namespace Velbrand;

public enum FootstepSFXType
{
    Soft = 0,
    Snow = 1,
}

/// <summary>A stretch of floor on which the hero's steps sound different.</summary>
public sealed class FootstepsSFX : Component
{
    private const string Steps = "sfx_footsteps_loop_", Pushing = "sfx_footsteps_pushing_loop_";

    public FootstepSFXType surfaceType;
    public Layer heroLayer;

    public override void Created()
    {
        Node.Get<BoxCollider>()?.Trigger = true;
        heroLayer = Layers.Hero;
        Node.Layer = Layers.Trigger;
    }

    public override void TouchBegan(in Contact contact) => Sound(contact.Other, surfaceType == FootstepSFXType.Snow ? "snow" : "soft");

    public override void TouchEnded(in Contact contact) => Sound(contact.Other, "hard");

    private void Sound(Collider feet, string floor)
    {
        // The capsule alone counts, so his box collider does not switch the floor.
        if (feet is CapsuleCollider && feet.Node.Layer == heroLayer && feet.Node.Get<PlayerControl>() is { } hero)
            (hero.footsteps, hero.footstepsPushing) = (Steps + floor, Pushing + floor);
    }
}
