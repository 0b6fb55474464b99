namespace Velbrand;

// He falls after a knock-down.
public sealed partial class PlayerControl
{
    private const float ThrownFall = 80, DeadlyThrownFall = 140;
    private const float DeepDrop = 60, DeadlyDrop = 90;
    private const int DeepDropDamage = 250;

    /// <summary>Runs in place of the walk while he is busy, and while he is dead.</summary>
    public void CheckAndUpdatePlayerWhenFallingFromMidAir()
    {
        if (fallDown)
            FallKnockedDown();
    }

    /// <summary>He is in a current of air.</summary>
    internal bool IsCarriedByAir
    {
        get
        {
            bool isCarried = inAirBlowerRoom && !isGrounded;
            if (isCarried)
                animator.Set(Speed, 0);
            return isCarried;
        }
    }

    /// <summary>He can be moved again, unless somebody else still needs the screen.</summary>
    internal void GiveControls()
    {
        if (Mission is { arTutorialEnabled: false } mission && !spawnVantrel)
            mission.inputController.IsEnabled = true;
    }

    /// <summary>He lies stretched out behind his feet: what counts is the floor under his head.</summary>
    private void FallKnockedDown()
    {
        if (isGrounded && (fallFromVantrelAttack || !canFallFromBalcony))
            return;
        var head = new Vector2(fallEndPosition.X + HeadSide() * PlayerBoxCollider.Size.Y, Node.Place.Y);
        // Once he has passed the edge that he fell from, the one under his feet is as good: his head may be in a wall.
        bool isPastEdge = fallStartyPos - Node.Place.Y > PlayerBoxCollider.Size.Y;
        if (!FindFloorUnder(head, out Hit floor) && !(isPastEdge && FindFloorUnder(Node.Place, out floor)))
        {
            Drop(dieAtground && !fallFromVantrelAttack ? DeadlyThrownFall : ThrownFall);
            return;
        }
        canFallFromBalcony = false;
        // Or his feet would go on through the floor under his head.
        EnableCapsuleCollider();
        rigidBody.Velocity = Vector2.Zero;
        if (!fallFromVantrelAttack)
        {
            float depth = fallStartyPos - floor.Point.Y;
            fallStartyPos = floor.Point.Y;
            if (dieAtground)
                DieOfFall();
            else if (depth >= DeadlyDrop)
                FallDamage(GetPlayerLifes());
            else if (depth >= DeepDrop)
                FallDamage(DeepDropDamage);
            if (isDead)
                return;
        }
        // His feet may still have a little way to go.
        Drop(30);
        if (!IsLater(GetUp))
            GetUpWithDelay(1);
    }

    private bool FindFloorUnder(Vector2 place, out Hit floor) =>
        World.Physics.Find(Probe.Line(place, place - new Vector2(0, Footing.Reach)), Layers.Ground, out floor);

    private float HeadSide()
    {
        if (fallFromVantrelAttack)
            return IsFacingRight ? -1.2f : 1.2f;
        if (enemyKicked is { } guard && guard != null)
            return guard.Node.Place.X < fallEndPosition.X ? 1.2f : -1.2f;
        return IsFacingRight ? -1 : 1;
    }

    private void Drop(float speed) => rigidBody.Velocity = new(0, -speed);
}
