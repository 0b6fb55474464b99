/*
 * Shows random hints while a scene loads, as text and, where one exists, a picture. Two timers run
 * side by side with the same rhythm, after 1 second and then every 5: a repeated delayed call for
 * the text and a routine for the pictures. They share prevSelectedIndex, which holds the hint on
 * display, while selectedHintIndex already holds the next one. StopHints ends both.
 */
namespace Velbrand;

// The hints on the loading screen.
public sealed partial class SceneLoadingAnim
{
    private const float FirstHint = 1;
    private const float NextHint = 5;

    // The first two hints appear twice as often.
    private static readonly string[] HintKeys =
    [
        "TL245", "TL245", "TL246", "TL246", "TL78", "TL80", "TL77", "TL79", "TL81", "TL82", "TL83", "TL85", "TL86", "TL87", "TL89", "TL90",
    ];

    /// <summary>Pictures that go with the hints of the same number.</summary>
    public List<Node> hintObjects = [];
    public Label? hintText;

    private bool canUpdateHint;
    private int selectedHintIndex;
    private int prevSelectedIndex;
    private Routine? pictures;

    private void StartHints()
    {
        ShowPicture(selectedHintIndex, false);
        canUpdateHint = true;
        // Both indices start equal, so the first picture matches the first text whichever timer
        // fires first.
        selectedHintIndex = prevSelectedIndex = World.Random.Next(HintKeys.Length);
        Later(FirstHint, updateHintText);
        pictures = StartRoutine(updatePictorialHint());
    }

    private void StopHints()
    {
        hintObjects.ForEach(static picture => picture.Active = false);
        hintText?.Text = "";
        canUpdateHint = false;
        selectedHintIndex = 0;
        CancelLater(updateHintText);
        pictures?.Stop();
    }

    private void updateHintText()
    {
        if (hintText is null || !canUpdateHint)
            return;
        // The shown index must be kept before the next is drawn, because the picture routine reads
        // it.
        prevSelectedIndex = selectedHintIndex;
        hintText.Text = LocalizationManager.Instance.GetText(HintKeys[selectedHintIndex]);
        selectedHintIndex = World.Random.Next(HintKeys.Length);
        Later(NextHint, updateHintText);
    }

    private IEnumerator<Wait> updatePictorialHint()
    {
        for (float wait = FirstHint; ; wait = NextHint)
        {
            yield return wait;
            // There may be fewer pictures than keys: with 4 pictures, index 5 hides them all and
            // leaves only text.
            if (prevSelectedIndex < hintObjects.Count)
                ShowPicture(prevSelectedIndex, true);
            else
                hintObjects.ForEach(static picture => picture.Active = false);
        }
    }

    private void ShowPicture(int index, bool isShown)
    {
        if (index < hintObjects.Count)
            hintObjects[index].Active = isShown;
    }
}
