namespace Velbrand;

/// <summary>
/// A crane that lowers a crate once a computer or a zone starts it. Its animation reports when the crate is down; then the hook lets go.
/// </summary>
public sealed class CraneAnimationEventDispatcher : Component
{
    public MovingBox? movingBox;

    private Node? hook;
    private Vector3 hanging;

    public override void FirstFrame()
    {
        if (movingBox is not { } crate)
            return;
        (hook, hanging) = (crate.Node.Parent, crate.Node.LocalPosition);
        crate.EnableMovingBoxMode(false, activeStatusInCrain: false);
    }

    public void EnableAnimator()
    {
        if (Node.Get<Animator>() is { } animator)
        {
            animator.On = true;
            animator.Set("CraneReverse", false);
            animator.Set("CraneDown", true);
        }
        Sound.Play("sfx_pulley_roll_down");
        movingBox?.EnableMovingBoxMode(false, activeStatusInCrain: true);
    }

    public void CraneMovingDownAniamtionCompleted()
    {
        if (movingBox is not { isActive: false } crate)
            return;
        crate.Node.Position += new Vector3(0, 0.7f, 0);
        LetGo(crate);
    }

    /// <summary>The crate stands on the floor, and the hero can push it.</summary>
    public void LetGo(MovingBox crate)
    {
        crate.Node.Parent = Node.Parent;
        crate.EnableMovingBoxMode(true, activeStatusInCrain: true);
        LevelManager.Instance?.enemyController.WalkAround(crate);
    }

    /// <summary>
    /// The hero is revived before the crane was started: it is up again with its crate, at once, so that guards do not find the crate in their way.
    /// </summary>
    public void Raise()
    {
        if (Node.Get<Animator>() is { } animator)
        {
            animator.On = true;
            animator.PutBack();
            animator.Set("CraneReverse", true);
            animator.Set("CraneDown", false);
        }
        if (movingBox is not { } crate)
            return;
        crate.Node.Parent = hook;
        crate.Node.LocalPosition = hanging;
        crate.EnableMovingBoxMode(false, activeStatusInCrain: false);
        LevelManager.Instance?.enemyController.WalkAround(crate);
    }
}
