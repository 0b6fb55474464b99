namespace Velbrand;

// How the player learns to use the glasses: step by step, with arrows.
public sealed partial class MainDriver
{
    /// <summary>Above the device.</summary>
    private static readonly Vector3 arrowOffset = new(0, 6, 0);

    public Node? arTutorialArrow, worldArrow;
    public ARTutorial? aRTutorial;

    /// <summary>The lesson lets the player take the glasses off.</summary>
    private bool arInteractable;

    /// <summary>The target of the lesson has been hacked.</summary>
    public void ARTutorialOnHacked()
    {
        worldArrow?.Active = false;
        GoOnAfterDialogue(ARTutorialOnHackedNext);
    }

    public void ShowArrowOnARTutorialTarget(Vector3 pos)
    {
        arTutorialArrow?.Active = false;
        worldArrow?.Active = true;
        worldArrow?.Position = pos + arrowOffset;
    }

    public void EnableArButtonInTutorial()
    {
        HudPanel.Active = true;
        exitButton.Interactable = false;
        arButton.Node.Active = true;
        SetArButtonInteractable(true);
    }

    /// <summary>The button was tapped during the lesson. Returns whether the tap counts.</summary>
    private bool GoOnWithLesson()
    {
        if (GlassesView.IsOn)
        {
            if (arInteractable)
                aRTutorial?.OnTutorialFinished();
            return arInteractable;
        }
        GoOnAfterDialogue(OnAROpenedInTutorial);
        return true;
    }

    /// <summary>The step comes when the dialogue has gone: at once if the player has read it to its end.</summary>
    private static void GoOnAfterDialogue(DialogueController.Callback step)
    {
        if (Dialogues is not { displaying: true } talk)
        {
            step();
            return;
        }
        talk.DialogueEndAction += step;
        talk.DismissDialogue(false);
    }

    private void OnAROpenedInTutorial()
    {
        Dialogues?.DialogueEndAction -= OnAROpenedInTutorial;
        allInOneButton.Node.Active = true;
        SetArButtonInteractable(false);
        arInteractable = false;
        arTutorialArrow?.Active = false;
    }

    private void ARTutorialOnHackedNext()
    {
        Dialogues?.DialogueEndAction -= ARTutorialOnHackedNext;
        SetArButtonInteractable(true);
        arInteractable = true;
        EnableArButtonAfterHack();
    }
}
