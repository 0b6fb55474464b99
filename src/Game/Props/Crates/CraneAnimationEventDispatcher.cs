namespace Velbrand;

/// <summary>A crane that lowers a crate once a computer sets it going. Its animation tells when the crate is down.</summary>
public sealed class CraneAnimationEventDispatcher : Component
{
    public MovingBox? movingBox;

    public override void FirstFrame() => movingBox?.EnableMovingBoxMode(false, false);

    public void EnableAnimator()
    {
        if (Node.Get<Animator>() is { } animator)
        {
            animator.On = true;
            animator.Set("CraneReverse", false);
            animator.Set("CraneDown", true);
        }
        SoundManager.Instance.PlaySound(AudioSources.Instance.sfxAudio, "sfx_pulley_roll_down", true, false, 1, 1, false);
        movingBox?.EnableMovingBoxMode(false, true);
    }

    public void CraneMovingDownAniamtionCompleted()
    {
        if (movingBox is not { } crate)
            return;
        crate.Node.Position += new Vector3(0, 0.7f, 0);
        crate.EnableMovingBoxMode(true, true);
    }
}
