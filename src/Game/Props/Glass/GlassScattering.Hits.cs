namespace Velbrand;

// What happens when somebody runs or flies into the glass.
public sealed partial class GlassScattering
{
    public override void TouchBegan(in Contact contact)
    {
        if (glassBroken)
            return;
        if (IsHero(contact.Other))
        {
            MeetRunner();
            if (player is { } hero && (inclined || hero.IsJumping || hero.isDashing))
                TentativeCollisionCheck(hero.Node.Scale.X);
        }
        else
            MeetGadget(contact.Other.Node);
    }

    public override void TouchStayed(in Contact contact)
    {
        if (IsHero(contact.Other))
            MeetRunner();
        if (glassBroken || player is not { } hero)
            return;
        if (IsHero(contact.Other))
        {
            // The boss has left only a few shards in the frame he came through: after him, the hero just walks on.
            if (invisibleColldier is not { Node.IsShown: true } && (hero.IsJumping || hero.isDashing || brokenGlassObj is { IsShown: true }))
                TentativeCollisionCheck(hero.Node.Scale.X);
        }
        else if (contact.Other is BoxCollider && contact.Other.Node.Layer == Layers.Enemy)
        {
            // A guard is thrown through the glass as he dies, or the boss comes in.
            if (contact.Other.Node.GetAbove<EnemyPatrol>() is { isJumping: true } guard && (guard.isDeathSequenceStarted || guard.vantrelSpawned))
                TentativeCollisionCheck(hero.Node.Scale.X);
        }
        else
            MeetGadget(contact.Other.Node);
    }

    private void MeetRunner()
    {
        if (LevelManager.Instance?.qvPlayerController is { IsJumping: true } or { isDashing: true })
            TentativeCollisionCheck(1);
    }

    private static bool IsHero(Collider other) => other is CapsuleCollider && other.Node.Layer == Layers.Hero;

    private void MeetGadget(Node other)
    {
        if (other.Get<CufflinkMine>() is not { } gadget)
            return;
        mine = gadget;
        if (!gadget.isCufflinkMineLanded || gadget.isMineExploded)
            TentativeCollisionCheck(gadget.cufflinkRigidBody.Velocity.X);
    }
}
