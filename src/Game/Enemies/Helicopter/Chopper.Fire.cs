namespace Velbrand;

// When the helicopter shoots.
public sealed partial class Chopper
{
    private const float FirstShot = 0.9f, Reach = 120, EndOfStretch = 1060, Pause = 0.09f, AsideOfBuilding = 20, FoundAgain = 0.6f;

    private float coolDownTime = FirstShot;

    /// <summary>Whether the hero is in a fight, or the world waits for what he does, such as a stab from behind.</summary>
    private bool IsFighting => playerCharacter is not { IsPlayerInCombatMode: false, IsInCloseUp: false } || Mission is { timeManager.IsPaused: true };

    public override void EachFrame()
    {
        if (!canUpdate || IsFighting || playerCharacter is not { } hero || camera is { currentCameraState: CameraController.CameraState.ARMode })
            return;
        FindOutWhereHeIs(hero);
        if (coolDownTime > 0)
            coolDownTime -= World.Time.Delta;
        bool isHunting = canMove && Mission is not ({ missionCompleted: true } or { mainDriver.IsGameHidden: true });
        bool sees = isHunting && !hero.isDead && MathF.Abs(hero.Node.Place.X - Node.Place.X) <= Reach && !CheckForGround();
        Search(hero, sees, isHunting);
        if (!sees)
        {
            gunFire?.Active = false;
            // A hero who comes out of cover has to be found again.
            coolDownTime = MathF.Max(coolDownTime, FoundAgain);
        }
        else if (coolDownTime <= 0)
            Fire();
    }

    /// <summary>Whether something stands between the muzzle and the hero.</summary>
    public bool CheckForGround()
    {
        if (bulletPos is null || playerCharacter is not { } hero)
            return true;
        // The hero is out of reach in a duct, and also on his way into it.
        if (hero.IsInAirVent || hero.inAirVentJump)
            return true;
        return World.RoomAt(Muzzle) is { Node.Tag: Tags.RoomBounds }
            || World.Physics.Find(Probe.Line(Muzzle, hero.PlayerBoxCollider.Bounds.Centre), Layers.Ground, out _);
    }

    public void MoveChopperToBuilding()
    {
        followPos = Node.Position;
        if (camera?.roomFollow is { } room)
            followPos.X = room.Bounds.Min.X - AsideOfBuilding;
    }

    private void FindOutWhereHeIs(PlayerControl hero)
    {
        if (camera?.roomFollow is not { Node.Tag: Tags.RoomBounds } && !hero.playerInsiderElevator)
            canMove = hero.Node.Place.X < EndOfStretch;
        else if (canMove)
        {
            canMove = false;
            MoveChopperToBuilding();
        }
    }

    private void Fire()
    {
        gunFire?.Active = true;
        coolDownTime = Pause;
        if (gun is null)
            return;
        gun.enemyGunPosition = new(Muzzle, Node.Position.Z + BeforeTheMountain);
        gun.Shoot(true);
        SoundManager.Instance.PlaySound(gunSource, gunShot, isLoop: false, Sound.AnyPitch, volume: 1, uniqueLoop: false);
    }
}
