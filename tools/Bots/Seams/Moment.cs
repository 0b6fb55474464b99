namespace Velbrand.Bots;

/// <summary>The state of a mission, to know where an event hit it, and whether the event left everything as it was.</summary>
internal sealed class Moment
{
    private readonly SortedDictionary<string, string> values = new(StringComparer.Ordinal);

    public Moment(PlayedGame game)
    {
        (LevelManager mission, PlayerControl hero) = (game.Mission, game.Hero);
        Note("the world's pace", game.World.Time.Scale);
        Note("his glasses", mission.cameraController?.WearsGlasses);
        // It goes back by itself when the glasses are off.
        if (mission.cameraController?.GetState() is not CameraController.CameraState.ARMode)
            Note("the camera", mission.cameraController?.GetState());
        // The weapons are loaded when their bar is first shown.
        if (string.IsNullOrEmpty(hero.selectedWeapon))
            return;
        // After the last round he takes another one by himself.
        if (hero.Doing != "Shooting")
            Note("his weapon", hero.selectedWeapon);
        // Otherwise bullets may be flying, or a cut-scene is about to change the music.
        bool isCalm = hero is { IsPlayerInCombatMode: false, Doing: "OnFoot" } && mission.mainDriver is { showingCutscene: false };
        if (!isCalm)
            return;
        Note("his keys", $"{hero.keysCount} {hero.retinakeysCount} {hero.flashDrivesCount} {hero.docKeysCount}");
        Note("his health", hero.lifes);
        Note("his armour", hero.armorPoints);
        Note("his shots", string.Join(' ', GameManager.Instance.gameSessionHandler.selectedArmories.Select(static weapon => $"{weapon.objectCode}:{weapon.ammoCount}")));
        // Near a guard's back the hero may begin to sneak in the frames of the event, and the music goes with his walk.
        if (!hero.IsSneakWalking)
            Note("the music", string.Join(' ', AudioSources.Instance.music.Where(static source => source is { IsPlaying: true, Volume: > 0 }).Select(static source => source.Clip?.Name)));

        void Note(string what, object? value) => values[what] = FormattableString.Invariant($"{value}");
    }

    /// <summary>What the hero and the mission are doing; null when there is nothing to disturb.</summary>
    public static string? Name()
    {
        if (LevelManager.Instance is not { missionCompleted: false, HasFailed: false, playerController: { isDead: false, Node.IsShown: true } hero } mission
            || GameManager.Instance.IsLoading)
            return null;
        var state = new System.Text.StringBuilder(hero.Doing);
        Add(hero.IsPlayerInCombatMode, hero.isPlayersTurn ? "his turn" : "their turn");
        Add(hero.isTurnAction, "acts");
        Add(!hero.IsGrounded, "in the air");
        Add(hero.inStealthAttackPose, "behind a guard");
        Add(mission.cameraController?.GetState() is not (null or CameraController.CameraState.Gameplay), $"camera {mission.cameraController?.GetState()}");
        Add(mission.cameraController?.IsRoaming() == true, "a look elsewhere");
        Add(DialogueController.instance is { displaying: true }, DialogueController.instance is { isTyping: true } ? "somebody speaks" : "a talk");
        Add(mission.mainDriver is { showingCutscene: true }, "a film");
        Add(mission.mainDriver is { isSelfDestructionMode: true }, "the countdown");
        Add(mission.arTutorialEnabled, "the lesson of the glasses");
        Add(World.Current.FindFirst<WeaponUnlockScreen>() is not null, "a page");
        return state.ToString();

        void Add(bool isSo, string what)
        {
            if (isSo)
                state.Append(", ").Append(what);
        }
    }

    /// <returns>The differences; empty when nothing has changed.</returns>
    public string ChangeTo(Moment later) => string.Join("; ", values.Keys.Where(later.values.ContainsKey)
        .Select(what => (What: what, Was: values[what], Is: later.values[what]))
        .Where(static value => value.Was != value.Is).Select(static value => $"{value.What} was {value.Was} and is {value.Is}"));
}
