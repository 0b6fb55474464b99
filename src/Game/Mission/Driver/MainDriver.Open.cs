/*
 * Sends each of these entry points to Open.Seam() without passing on an argument or touching a
 * field of the class. Plain methods reach it as soon as they are called; the two that return an
 * enumerator reach it when that enumerator is first advanced. Callers depend on the names,
 * parameter order and return types, so these must hold when a body changes.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class MainDriver
{
    public void InitMainDriver() => Open.Seam();

    public void LevelStart() => Open.Seam();

    public void OnEngageButtonClicked() => Open.Seam();

    public void ShowCutsceneVideo(string sceneCode, float delay, bool levelEndCutscene, int subtitlesIndex) => Open.Seam();

    public void PlayVideo(string sceneCode) => Open.Seam();

    public void ShowCutScene(string scenecode) => Open.Seam();

    public void FadeInDarkBg() => Open.Seam();

    public void FadeOutDarkBg() => Open.Seam();

    public void ShowCheckPointPopUp() => Open.Seam();

    /// <summary>
    /// Calling this only creates the enumerator. Seam runs on the first MoveNext, so a caller that
    /// drops the result never gets there.
    /// </summary>
    public IEnumerator<Wait> CheckAndPlayVideo(string sceneCode, float delay, int subtitlesIndex)
    {
        Open.Seam();
        // Makes the method an iterator and ends it before any Wait is handed out, so a routine
        // running it is over in its first step.
        yield break;
    }

    /// <summary>
    /// Begins as late as CheckAndPlayVideo does; callback is not invoked in this body.
    /// </summary>
    public IEnumerator<Wait> FadeScreen(float delay, bool fadeToDark, DialogueController.Callback? callback, float duration)
    {
        Open.Seam();
        yield break;
    }

    // The glasses
    public void SetArButtonInteractable(bool status) => Open.Seam();

    public void OnARClicked() => Open.Seam();

    public void EnableARMode() => Open.Seam();

    public void DisableARMode() => Open.Seam();

    public void EnableArButtonAfterHack() => Open.Seam();

    public void ARTutorialOnHacked() => Open.Seam();

    public void ShowArrowOnARTutorialTarget(Vector3 pos) => Open.Seam();

    public void EnableArButtonInTutorial() => Open.Seam();

    // Alarm
    public void ShowCountDownTimer() => Open.Seam();

    public void ShowLevelShutDownTimer() => Open.Seam();

    public void DisableCountDownTimer() => Open.Seam();

    public void EnableRedAlertForCanvas() => Open.Seam();

    public void DisableRedAlertForCanvas() => Open.Seam();

    public void ShowPlayerDetectedText() => Open.Seam();

    public void DisablePlayerDetectedText() => Open.Seam();

    /// <summary>
    /// Reaches Seam once, not by way of the two separate methods for alert and text.
    /// </summary>
    public void DisableRedAlertAndDetectedText() => Open.Seam();

    public void ShowMissionFailed() => Open.Seam();

    public void ShowMissionFailedScreen() => Open.Seam();

    // Carried items
    public void refreshLockables(bool withAnim) => Open.Seam();

    public void deductLockables() => Open.Seam();

    public void OpenCollectiblePanel() => Open.Seam();

    // Objectives
    public void UpdateHintText() => Open.Seam();

    public void ShowObjectives() => Open.Seam();

    public void RefrestStealthCount() => Open.Seam();

    // Fights
    public void UpdateAmmoInHud(bool status, bool changeWeapon) => Open.Seam();

    public void ShowHurtEffect(int damageTaken) => Open.Seam();

    public void PartitionHealthBar(float totalHP, Node parent) => Open.Seam();
}
