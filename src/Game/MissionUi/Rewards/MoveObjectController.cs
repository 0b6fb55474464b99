/*
 * Sends rewards flying to a target and tidies up afterwards. AnimateInit stores the target, lets
 * EachFrame raise it, and schedules the refresh of the counters and the removal. The moveObject
 * methods each launch one entry of objects through MoveObjectOnBezierCurve.Init, and do nothing
 * until a target is set.
 */
namespace Velbrand;

/// <summary>The kind of thing that flies.</summary>
public enum ObjectAnimType
{
    RoomIntel = 0,
    ComputerIntel = 1,
    SafeIntel = 2,
    SafeObject = 3,
    lockableObject = 4,
}

/// <summary>Up to five things fly one after the other to a target that rises meanwhile. Clips start them.</summary>
public sealed class MoveObjectController : Component
{
    /// <summary>
    /// Rise is added to the target's local height each frame; Seconds runs from AnimateInit to
    /// destroyObject.
    /// </summary>
    private const float Rise = 0.3f, Seconds = 1;

    public MoveObjectOnBezierCurve[] objects = [];
    public Node? destObject;
    public ObjectAnimType objType;
    public bool isBaseBuilder, canMove;
    /// <summary>Names the sound to play.</summary>
    public SoundSource? as_Aimation;

    public override void FirstFrame()
    {
        if (as_Aimation?.Clip is { } clip)
            Sound.Play(clip.Name);
    }

    public override void EachFrame()
    {
        if (canMove && destObject is { } target)
            target.LocalPosition += new Vector3(0, Rise, 0);
    }

    public override void Destroyed()
    {
        // isBaseBuilder is false by default, so this also runs if AnimateInit was never called.
        if (!isBaseBuilder)
            LevelManager.Instance?.mainDriver?.UpdateUnlockedWeapons();
    }

    /// <summary>Nothing to prepare; <see cref="AnimateInit"/> starts the flight.</summary>
    public void Init(Node obj, ObjectAnimType type, bool isBase)
    {
    }

    public void AnimateInit(Node obj, ObjectAnimType type, bool isBase)
    {
        (destObject, objType, isBaseBuilder, canMove) = (obj, type, isBase, true);
        Later(Seconds / 2, RefreshCounters);
        Later(Seconds, destroyObject);
    }

    public void moveObject1() => Send(0);

    public void moveObject2() => Send(1);

    public void moveObject3() => Send(2);

    public void moveObject4() => Send(3);

    public void moveObject5() => Send(4);

    public void destroyObject()
    {
        // Stops the rise at once, as the node lives on for the short delay. The parent goes too,
        // if there is one.
        canMove = false;
        (Node.Parent ?? Node).Destroy(0.01f);
    }

    private void RefreshCounters() => LevelManager.Instance?.mainDriver?.refreshLockables(objType == ObjectAnimType.lockableObject);

    private void Send(int index)
    {
        // An index beyond the array yields null, so fewer than five objects will do.
        if (destObject is { } target)
            objects.ElementAtOrDefault(index)?.Init(target, isBaseBuilder);
    }
}
