/*
 * Switches a computer between its hacked and unhacked state for eye and ear: animators, the sign
 * over the pad, blinking screens and the sound loop. HackComputerForRelaunch runs these methods
 * one after another; ResetComputer goes back through RemoveSign, ShowPadDone(false) and
 * ShowModel(false). The sign and the blinking run on timers set with Later, and each cancels its
 * pending timer before it sets a new one.
 */
namespace Velbrand;

// The looks and sounds of a hacked computer.
public sealed partial class SecurityRoom
{
    private const string HackedTexts = "TL40";
    private const float BlinkTime = 0.7f, SignTime = 4;

    /// <summary>A sign over a server is longer than the waves are wide.</summary>
    private const float OverWaves = 2.8f;

    private Node? sign;
    private bool toggleColor;

    private void ShowHackAnimation()
    {
        if (ComputerBase?.Get<Animator>() is { } large)
            large.Set("HackAnimation", true);
        else
            FindModel(isServer ? "SM_Server_LVL" : Computer, withZone: true)?.Get<Animator>()?.Set("HackAnimation", true);
        // The old sign's timer has to go as well, or it would stop the new sign too early.
        RemoveSign();
        if (PadZone is { Bounds: var zone } && World.Resources.Load<Template>("Prefabs/DevPrefabs/FX_Hacked")?.Build(parent: Node) is { } made)
        {
            sign = made;
            // At a side computer with a bar the sign takes the bar's height; otherwise it hangs
            // 1.5 above the zone, so a top of 4 gives 5.5.
            made.Position = new(zone.Centre.X, isSideComputer && healthBar is { } bar ? bar.Node.Position.Y : zone.Max.Y + 1.5f, Node.Position.Z);
            if (isServer && made.Find("ui_hacked_animation/ui_text/Hacked_text") is { } text)
            {
                text.Get<TextMeshLocalizer>()?.On = false;
                text.Get<WorldText>()?.Text = Invariant.Upper(LocalizationManager.Instance.GetText(HackedTexts));
                text.LocalPosition = new(0, OverWaves, 0);
            }
            Later(SignTime, stopHackAnimation);
        }
        // This must come before isHacked is set: the setter removes the outline only while the
        // computer is not hacked.
        PlayerInEventSource = false;
        isHacked = true;
        lightningBorder?.Active = false;
    }

    private void stopHackAnimation()
    {
        if (sign?.Find("ui_hacked_animation") is not { } moving)
            return;
        moving.Get<Animator>()?.On = false;
        moving.Find("ui_screen")?.Active = false;
    }

    private void RemoveSign()
    {
        CancelLater(stopHackAnimation);
        sign?.Destroy();
        sign = null;
    }

    /// <summary>The screens blink from now on.</summary>
    private void UpdateColor()
    {
        if (effectedMaterials.Length == 0)
            return;
        // Without this a second call would start a second chain of timers, and the screens would
        // change out of step.
        CancelLater(UpdateColor);
        Paint(toggleColor ? Colour.White : new Colour(0, 0, 1));
        toggleColor = !toggleColor;
        Later(BlinkTime, UpdateColor);
    }

    private void ClosePad() => eventSource?.Node.Active = false;

    private void ShowPadDone(bool isDone)
    {
        if (hackPad?.Get<Animator>() is not { } pad)
            return;
        pad.On = true;
        pad.Set("HackAnimation", isDone);
    }

    private void ShowModel(bool isHackedNow)
    {
        ShowCharge(isHackedNow ? "Level_Hack" : "Level3");
        // FindModel accepts only an active child with a box collider; failing that, the model
        // found in the first frame is used.
        if ((FindModel(isServer ? Server : Computer, withZone: true) ?? LevelcomputerMeshReference)?.Get<Animator>() is not { } model)
            return;
        model.On = true;
        model.Set("IdleAnimation", !isHackedNow);
        model.Set("HackAnimation", isHackedNow);
    }

    private void PlayHackedAudio()
    {
        if (audioSource is not { } source)
            return;
        Sounds.StopAmbientLoop(source);
        if (isServer)
            Sounds.PlaySoundAmbientLoop(source, "sfx_computer_loop_hacked", false, 1, 1);
    }
}
