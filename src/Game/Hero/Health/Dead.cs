namespace Velbrand;

/// <summary>The hero is dead, until the player tries again. A hero who dies in the air falls.</summary>
internal sealed class Dead(PlayerControl hero) : Deed(hero)
{
    /// <summary>The report counts every death, in acid and by the cameras too.</summary>
    public override void Begin() => LevelManager.Instance?.CountDefeat();

    protected override void End(bool isCutOff)
    {
        Hero.Animator.On = true;
        Hero.Animator.Set("Dead", false);
        Hero.ResetDeathAnimationTriggers();
        Hero.skeletonRenderer?.On = true;
        Hero.HealthPointsBg?.Active = true;
        Hero.rigidBody.Frozen = Axes.Rotation;
    }
}
