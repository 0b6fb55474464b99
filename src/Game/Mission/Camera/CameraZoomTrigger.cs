/*
 * A hero inside gets camZPos as room depth at once and as the limit for rooms entered meanwhile;
 * when he leaves, the usual limit returns and the framed room is measured again.
 */
namespace Velbrand;

/// <summary>A zone in which large rooms are seen from another distance.</summary>
public sealed class CameraZoomTrigger : Component
{
    /// <summary>
    /// Negative, like the other camera depths: -100 shows more than the usual -80.
    /// </summary>
    public float camZPos;

    private static CameraController? View => LevelManager.Instance?.cameraController;

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void TouchBegan(in Contact contact)
    {
        if (contact.IsHero())
            View?.SetMinZoomDistance(camZPos);
    }

    public override void TouchEnded(in Contact contact)
    {
        if (contact.IsHero())
            View?.ResetMinZoomDistance();
    }
}
