/*
 * Holds the settings and state of a cut-scene zone; both methods go straight to Open.Seam, and
 * neither sets triggered itself.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class CutsceneTrigger : Component
{
    public CutsceneType cutsceneType;
    public string cutsceneCode = "";
    public int subtitlesIndex = -1;
    public float delay;
    public bool levelEndCutscene;
    public TwoPanelDoor? doorLockedOnTrigger;
    public bool triggered;

    public void TriggerCutscene() => Open.Seam();

    public void ResetTrigger() => Open.Seam();
}
