namespace Velbrand;

/// <summary>The wrist of the robotic arm. One punch hits once, and misses a hero who is in the air.</summary>
public sealed class ThessinRoboticArmBehaviour : Component
{
    private bool hitCompleted;

    public override void TouchBegan(in Contact contact)
    {
        if (hitCompleted || !contact.IsHero())
            return;
        hitCompleted = true;
        if (contact.Hero() is { isDead: false, IsGrounded: true } hero && Node.GetAbove<EnemyPatrol>() is { } guard)
            hero.PunchedByThessinRoboticArm(guard, hero.Node.Position, 0);
    }

    public void MakeHitCompleteFlagFalse() => hitCompleted = false;
}
