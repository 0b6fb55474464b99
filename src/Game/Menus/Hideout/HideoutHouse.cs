namespace Velbrand;

/// <summary>The hero's house, cut open: he stands in the room in focus, and only there a lamp is on.</summary>
public sealed class HideoutHouse : Component
{
    private const int Ambience = 0;
    private const float LeanTime = 0.24f;

    /// <summary>The picture's middle, and half the width of the part with the rooms.</summary>
    private const float Middle = 24, Reach = 10;

    /// <summary>One child for each room, with a "spot" where the hero stands.</summary>
    public Node rooms = null!;
    public Node hero = null!;

    /// <summary>The layers that slide when the picture leans towards a room, and how far each does.</summary>
    public Node[] sheets = [];
    public float[] ways = [];

    private Node? lit;
    private Vector3[] places = [];

    public override void Created() => places = [.. sheets.Select(static sheet => sheet.LocalPosition)];

    /// <summary>Starts the sound of the house: a clock, a radiator, rain behind the wall.</summary>
    public override void FirstFrame() => StartRoutine(SoundManager.Instance.AmbientSoundSwitch("sfx_basebuilder_ambience", Ambience));

    public override void Destroyed()
    {
        if (GameManager.Instance is not null)
            SoundManager.Instance.Stop(AudioSources.Instance.ambienceAudio[Ambience]);
    }

    /// <summary>Hides the hero during a change of rooms: he never walks from one to another.</summary>
    public void GoDark()
    {
        lit?.Get<Animator>()?.Play("Dark");
        lit = null;
        hero.Active = false;
    }

    public void Light(string room)
    {
        GoDark();
        if (rooms.Find(room) is not { } next || next.Find("spot") is not { } spot)
            return;
        lit = next;
        next.Get<Animator>()?.Play("Lit");
        TapSound.Play("sfx_room_selection");
        hero.Active = true;
        (hero.LocalPosition, hero.Scale) = (spot.LocalPosition, spot.Scale);
        hero.Get<Animator>()?.Play(room);
        float side = Math.Clamp((spot.LocalPosition.X - Middle) / Reach, -1, 1);
        for (int i = 0; i < sheets.Length; i++)
            sheets[i].MoveLocalTo(places[i] - new Vector3(side * ways[i], 0, 0), LeanTime).Ease(Ease.SineOut);
    }
}
