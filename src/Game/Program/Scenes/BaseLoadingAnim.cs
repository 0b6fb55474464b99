/*
 * Shows the editor's doors on request and hides their container about 1.1 seconds after opening is
 * asked for: 0.8 of waiting, then 0.3 for the clip.
 */
namespace Velbrand;

/// <summary>The doors of the base editor.</summary>
public sealed class BaseLoadingAnim : Component
{
    private const float OpeningDelay = 0.8f;
    private const float OpeningTime = 0.3f;

    public Node animContainer = null!;
    public Animator anim = null!;

    public override void FirstFrame() => animContainer.Active = false;

    public void PlayCloseDoorAnimation()
    {
        animContainer.Active = true;
        // The clip names run opposite to the method names: closing plays the Open clip.
        anim.Play("EditorLoad_Open_anim");
    }

    public void PlayOpenDoorAnimation() => StartRoutine(OpenDoor());

    public void OnLogoDoorOpenAnimDidCompleted() => animContainer.Active = false;

    private IEnumerator<Wait> OpenDoor()
    {
        yield return OpeningDelay;
        anim.Play("EditorLoad_Close_anim");
        Later(OpeningTime, OnLogoDoorOpenAnimDidCompleted);
    }
}
