namespace Velbrand;

/// <summary>
/// The helicopter over an open stretch of the level. It hovers above the hero, leans into its way and fires while it sees him. Indoors and in a
/// lift he is safe from it, and it hovers in place during a fight in turns or while the glasses are on. The helicopter that only flies in has no
/// gun.
/// </summary>
public sealed partial class Chopper : Component, IRecorded
{
    /// <summary>The flash of a shot.</summary>
    public Node? gunFire;
    public PlayerControl? playerCharacter;
    /// <summary>The helicopter follows the hero; otherwise it waits beside the building.</summary>
    public bool canMove;
    public Vector3 startPos;
    /// <summary>Its direction is that of the gun, reversed. It has no picture, because turning that in depth would flatten it.</summary>
    public Node? leftGun;
    public Node? bulletPos;
    /// <summary>Set on the helicopter that only flies in: the one that fights.</summary>
    public Node? chopperInstance;
    public bool canUpdate;

    private SoundSource? gunSource;
    private Clip? gunShot;
    private Gun? gun;
    private CameraController? camera;

    private static LevelManager? Mission => LevelManager.Instance;

    public override void Created()
    {
        seen = Node.Find("afar");
        canUpdate = leftGun is not null;
        gunFire?.Active = false;
        if (leftGun is null)
            return;
        Node.Add(new SoundSource { Priority = 1, PlaceMix = 0.4f });
        gunSource = Node.Add(new SoundSource { Priority = 1, PlaceMix = 0.4f }) as SoundSource;
        Node.Add(new AudioAttenuation { priority = 1, zeroDistance = 150, minDistance = 50, ignoreRoom = true });
    }

    public override void FirstFrame()
    {
        if (leftGun is null || Mission is null)
            return;
        AssignPosition();
        SoundManager.Instance.PlaySoundAmbientLoop(Node.Get<SoundSource>()!, "sfx_chopper_loop", true, 1, 1);
        gunShot = SoundManager.Instance.GetClip("sfx_chopper_gunshot");
        gun = leftGun.Get<Gun>();
        camera = Mission.cameraController;
        camera?.OnEnterARMode += EnterARMode;
        camera?.OnExitARMode += ExitARMode;
        playerCharacter?.OnEnterCombatMode += EnterCombatMode;
        playerCharacter?.OnExitCombatMode += ExitCombatMode;
    }

    public override void Destroyed()
    {
        beam?.Node.Destroy();
        camera?.OnEnterARMode -= EnterARMode;
        camera?.OnExitARMode -= ExitARMode;
        playerCharacter?.OnEnterCombatMode -= EnterCombatMode;
        playerCharacter?.OnExitCombatMode -= ExitCombatMode;
    }

    public void AssignPosition()
    {
        playerCharacter = Mission?.playerController;
        startPos = Node.Position;
        canMove = true;
    }

    public void EnterARMode() => Freeze(true);

    public void ExitARMode() => Freeze(false);

    /// <summary>Also called when the hero may stab a guard from behind, and then no fight ends.</summary>
    public void EnterCombatMode()
    {
        gunFire?.Active = false;
        HideLight();
    }

    public void ExitCombatMode() => canUpdate = leftGun is not null;

    /// <summary>The resumed mission already had the helicopter.</summary>
    public void SetChopperAtReload()
    {
        canMove = true;
        canUpdate = leftGun is not null;
    }

    /// <summary>The helicopter that only flies in has nothing to save.</summary>
    InteractableType IRecorded.Kind => leftGun is null ? InteractableType.None : InteractableType.kChopper;

    void IRemembered.Undo() => ResetChopperAtCheckpoint();

    void IRecorded.Redo(InteractableObject end)
    {
        Node.Active = true;
        SetChopperAtReload();
    }

    /// <summary>The helicopter comes from afar again.</summary>
    public void ResetChopperAtCheckpoint()
    {
        const float afar = 85;
        if (Mission is not { } mission)
            return;
        // The light is still where the hero died.
        HideLight();
        spot = default;
        if (mission.currentCheckPoint is { } checkpoint)
            Node.Position = Node.Position with { X = checkpoint.Node.Place.X - afar };
        SetChopperAtReload();
    }

    private void Freeze(bool isFrozen)
    {
        canUpdate = !isFrozen && leftGun is not null;
        gunFire?.Active = false;
        if (isFrozen)
            HideLight();
        seen?.Find("SM_Chopper")?.Get<Animator>()?.On = !isFrozen;
    }
}
