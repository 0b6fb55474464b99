namespace Velbrand;

/// <summary>
/// A wall of glass. It breaks when somebody jumps or dashes into it, and from shots, blasts and flying things. The guards on both sides hear it.
/// </summary>
public sealed partial class GlassScattering : Component, IRecorded
{
    private const string Effect = "Prefabs/Ingame_Prefabs/Glasseffect";

    public PlayerControl? player;
    public CufflinkMine? mine;
    public Node? leftRoom, rightRoom;
    public bool glassBroken;
    /// <summary>Keeps the hero back although the glass is gone.</summary>
    public BoxCollider? invisibleColldier;
    public Node? glassObj, brokenGlassObj, glassEffectObj;
    /// <summary>A roof of glass: it does not even carry a walking hero.</summary>
    public bool inclined;
    /// <summary>The colliders of the wall when it broke.</summary>
    public BoxCollider[] childColliders = [];
    /// <summary>The resume record already has the broken glass.</summary>
    public bool interactionUpdated;

    public override void FirstFrame()
    {
        player = LevelManager.Instance?.playerController;
        if (glassEffectObj is null && World.Resources.Load<Template>(Effect) is { } template)
            glassEffectObj = template.Build(Node.Position, parent: Node, configure: static shards => shards.Active = false);
        // The shards of a roof fall into the room.
        if (inclined)
            glassEffectObj?.GetBelow<Particles>(hidden: true)?.Floor = 0;
        MakeTapTarget();
        leftRoom = FindRoom(-1);
        rightRoom = FindRoom(1);
    }

    /// <summary>Breaks the glass, once.</summary>
    /// <param name="xDirection">Above 0: the object that hits the glass flies to the right, and so do the shards.</param>
    public void TentativeCollisionCheck(float xDirection)
    {
        if (glassBroken)
            return;
        glassBroken = true;
        if (glassEffectObj is { } shards)
        {
            shards.Rotation = shards.Rotation with { Y = xDirection > 0 ? 0 : 180 };
            shards.Active = true;
        }
        float pitch = Sound.PitchWithin(0.13f);
        Sound.Play("sfx_glass_shatter", pitch);
        Node.Get<BoxCollider>()?.Trigger = true;
        childColliders = [.. Node.GetAllBelow<BoxCollider>()];
        Array.Find(childColliders, IsPane)?.Node.Active = false;
        EnableGlassBreakMesh(true);
        interactionUpdated = true;
        LevelManager.Instance?.NoteChange(this);
        QuestManager.Count(QuesTypes.kBreakGlass);
        EnemyController? guards = LevelManager.Instance?.enemyController;
        guards?.CheckAndAlertAllEnemiesInTheCurrentFloor(leftRoom);
        guards?.CheckAndAlertAllEnemiesInTheCurrentFloor(rightRoom);
    }

    InteractableType IRecorded.Kind => InteractableType.kGlassScatter;

    void IRemembered.Undo() => ResetGlassWall();

    void IRecorded.Redo(InteractableObject end) => ResetGlassAfterResume();

    /// <summary>Shows the glass broken or whole.</summary>
    public void EnableGlassBreakMesh(bool status)
    {
        brokenGlassObj?.Active = status;
        glassObj?.Active = !status;
    }

    /// <summary>The hero is revived at a checkpoint before the glass broke.</summary>
    public void ResetGlassWall()
    {
        glassBroken = interactionUpdated = false;
        EnableGlassBreakMesh(false);
        glassEffectObj?.Active = false;
        Node.Get<BoxCollider>()?.Trigger = true;
        foreach (BoxCollider pane in childColliders.Where(IsPane))
            pane.Node.Active = true;
        invisibleColldier?.Node.Active = true;
    }

    /// <summary>The glass was broken before the player left the mission.</summary>
    public void ResetGlassAfterResume()
    {
        glassBroken = interactionUpdated = true;
        EnableGlassBreakMesh(true);
        Node.Active = false;
    }

    private static bool IsPane(BoxCollider part) => part.Node.Tag == Tags.Obstacles;

    /// <summary>Lets a finger hit the glass, to shoot at it.</summary>
    private void MakeTapTarget()
    {
        var target = new Node("GlassCollider", Node) { Tag = Tags.Glass };
        if (inclined)
            target.LocalPosition = new Vector3(-2, 0, 0);
        VolumeCollider volume = target.Add<VolumeCollider>();
        (volume.Trigger, volume.Size, volume.Centre) = (true, new Vector3(2, 30, 30), new Vector3(0, 15, 15));
    }

    private Node? FindRoom(int side)
    {
        const float aside = 5, up = 5, above = 10, length = 5;
        Vector2 from = Node.Place + (inclined ? new Vector2(0, side * above) : new Vector2(side * aside, up));
        return World.Physics.Find(Probe.Ray(from, new Vector2(side, 0), length), Layers.Room, out Hit hit) ? hit.Node : null;
    }
}
