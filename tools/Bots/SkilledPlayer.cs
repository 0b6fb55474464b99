namespace Velbrand.Bots;

/// <summary>
/// A player who knows what he wants: to walk there, to jump there, to open that. He plays by touches alone and uses only
/// what is visible on the screen. Each thing he can do has a file of its own.
/// </summary>
public sealed partial class SkilledPlayer(PlayedGame game)
{
    /// <summary>How long a finger rests before the game takes it for a stick or an aim.</summary>
    private const float Rest = 0.25f;

    private readonly Hand thumb = new(game, 1), hand = new(game, 2);

    private readonly Random chance = new(game.World.Random.Next());

    private int? lastRead;

    /// <summary>The share of blunders among the moves in a hard fight.</summary>
    public float Carelessness { get; set; }

    private PlayerControl Hero => game.Hero;

    private LevelManager Mission => game.Mission;

    private float X => Hero.Node.Place.X;

    private float Y => Hero.Node.Place.Y;

    private float Scale => game.World.Screen.Size.Y / 1536;

    /// <summary>Whether the action button offers this.</summary>
    private bool Offers(ClickableType kind) => Mission.singleActionController?.CurrentClickableObject is { } offered && offered.clickType == kind;

    private void Press()
    {
        if (game.HasKeyboard)
            HoldKeys([Key.E], static () => false, 0.05f);
        else
            hand.Tap(Mission.mainDriver!.allInOneButton.Node.Get<Area>()!);
    }

    /// <summary>Takes the fingers off the screen.</summary>
    public void LetGo()
    {
        thumb.Up();
        hand.Up();
        lastRead = null;
        IsFighting = isHealing = isCrossing = false;
    }

    /// <summary>Puts the fingers back after something took them off the screen.</summary>
    public void TakeUp()
    {
        thumb.Return();
        hand.Return();
    }

    /// <summary>Waits for the end of dialogues and cut-scenes, and does what a lesson asks for.</summary>
    public void Listen()
    {
        Read();
        while (!IsFree)
        {
            game.Until(() => IsFree || IsPageOpen || LessonWeapon is not null || MustShoot || MustTapOn, 120, "waits for his turn to move");
            if (IsPageOpen || MustTapOn)
            {
                game.Wait(0.5f);
                hand.Tap(game.World.Screen.Size / 2);
            }
            else if (LessonWeapon is { } weapon)
                Take(weapon);
            else if (MustShoot)
                Press();
            game.Wait(0.2f);
        }
    }

    /// <summary>Waits as long as a player needs to read the text.</summary>
    private void Read()
    {
        if (DialogueController.instance is not { displaying: true } talk)
        {
            lastRead = null;
            return;
        }
        if (lastRead == talk.currentDialogueIndex)
            return;
        game.Wait(1);
        game.Until(() => talk is { isTyping: false } || IsPageOpen, 20, "reads");
        lastRead = talk.currentDialogueIndex;
    }

    /// <summary>Whether a lesson allows nothing but a shot.</summary>
    private bool MustShoot => DialogueController.instance is { displaying: true, isTyping: false } && Offers(ClickableType.kActionEnemyShoot);

    /// <summary>Whether a text or a photograph covers the screen until it is tapped.</summary>
    private bool MustTapOn => (DialogueController.instance is { isTyping: false } && AreWordsInTheWay)
        || Mission.mainDriver is { cutsceneImage.Node.IsShown: true };

    private static bool AreWordsInTheWay => DialogueController.instance is { displaying: true, dismissButton.Node.IsShown: true };

    private bool IsFree => (Mission is { inputController.MovementEnabled: true, mainDriver.showingCutscene: false } && !AreWordsInTheWay) || Mission.missionCompleted || Mission.arTutorialEnabled;

    private bool IsPageOpen => game.World.FindFirst<WeaponUnlockScreen>() is not null;
}
