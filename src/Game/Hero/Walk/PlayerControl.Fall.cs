namespace Velbrand;

// Falls that are no leap: after a dash or a drop, out of a hold, off a balcony, after a knock-down.
public sealed partial class PlayerControl
{
    private const float Fall = 70, DeadlyFall = 130, HangFall = 50, PauseFall = 80, ThrownFall = 80, DeadlyThrownFall = 140;
    private const float DeepDrop = 60, DeadlyDrop = 90;
    private const int DeepDropDamage = 250;

    /// <summary>Runs in place of the walk while he is busy, and while he is dead.</summary>
    public void CheckAndUpdatePlayerWhenFallingFromMidAir()
    {
        if (fallingFromAir)
            FallFromAir();
        else if (inClingEffect || FallingFromHang)
            FallFromHold();

        if (fallingFromAirAfterPause)
        {
            if (isGrounded)
            {
                fallingFromAirAfterPause = false;
                SetIdleState();
            }
            else
                Drop(PauseFall);
        }
        if (fallDown)
            FallKnockedDown();
    }

    /// <summary>He comes down on his feet, or a dash ends at a floor.</summary>
    public void TriggerPlayerLandingEffect()
    {
        if (isDashing)
        {
            onDashEnd();
            inClingEffect = isClinging = isHanging = FallingFromHang = canFallFromBalcony = false;
            return;
        }
        if (isDead)
            return;
        canFallFromBalcony = false;
        PlayBodySound("sfx_hero_land");
        KickUpDust();
        animator.Set("JumpVelocity", 0);
        LandAfterDash();
    }

    private void FallFromAir()
    {
        if (isEnemyStabbed)
        {
            // He dives at somebody, and ends it by touching him.
            rigidBody.Velocity = stabEndDirection;
            return;
        }
        if (HoldDashKick())
            return;
        if (!isGrounded)
        {
            Drop(dieAtground ? DeadlyFall : Fall);
            return;
        }
        if (dieAtground)
            DieOfFall();
        else
        {
            if (Mission is { arTutorialEnabled: false } mission && !spawnVantrel)
                mission.inputController.IsEnabled = true;
            isInIdleState = false;
            TriggerPlayerLandingEffect();
        }
        fallingFromAir = false;
        SetParametersIfPlayerOnStairs();
    }

    private void FallFromHold()
    {
        if (!isGrounded)
        {
            if (canFallFromBalcony)
                rigidBody.Velocity = isEnemyStabbed ? stabEndDirection : new(0, -HangFall);
        }
        else if (dieAtground)
        {
            DieOfFall();
            FallingFromHang = false;
        }
        else if (canFallFromBalcony && !isEnemyStabbed)
            TriggerPlayerLandingEffect();
    }

    private void FallDead()
    {
        if (isGrounded)
            canFallFromBalcony = false;
        else
            Drop(Fall);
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
        World.Physics.Find(Probe.Line(place, place - new Vector2(0, GroundReach)), Layers.Ground, out floor);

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
