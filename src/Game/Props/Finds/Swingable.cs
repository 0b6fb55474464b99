/*
 * Throws a loose thing at one chosen guard and swaps its whole picture for the broken one on
 * impact. Launch sets the target and the velocity, and until then TouchBegan ignores every
 * contact. Afterwards only that guard, while alive, and the ground count, and a hit on either
 * leads to Explode, except at a pane already broken. Launch also registers the thing for a revive,
 * where Undo restores the place and size that Created remembered.
 */
namespace Velbrand;

/// <summary>A loose thing that the hero can hurl at a guard. It knocks the guard down, or breaks at a wall.</summary>
public sealed class Swingable : Component, IRemembered
{
    private static readonly Vector2 heightOffset = new(0, 3);

    public Node? beforeHit, afterHit;
    /// <summary>Colour of the outline while the thing can be taken.</summary>
    public Colour highlightColor = new(1, 0.882f, 0.494f);
    public EnemyPatrol? target;

    private bool objExploded;
    private Body thisRB = null!;
    private BoxCollider boxCollider = null!;
    private Vector3 place;
    private Vector2 size;

    public bool Highlighted
    {
        get;
        set
        {
            // An unchanged value stops here, so the renderers are walked only when the outline
            // really changes.
            if (field == value)
                return;
            field = value;
            foreach (Renderer picture in Node.GetAllBelow<Renderer>())
                picture.Outline = value ? new() { Colour = highlightColor, Amount = 0.2f } : null;
        }
    }

    public override void Created()
    {
        thisRB = Node.Get<Body>()!;
        boxCollider = Node.Get<BoxCollider>()!;
        boxCollider.Trigger = true;
        (place, size) = (Node.Position, boxCollider.Size);
        afterHit?.Active = false;
    }

    public void Launch(EnemyPatrol enemy, float speed, float angularVelocity)
    {
        LevelManager.Instance?.NoteForRevive(this);
        target = enemy;
        Highlighted = false;
        Node.Layer = Layers.HeroBullet;
        // Halved from the remembered size and not from the current one, so that repeated launches
        // do not shrink the collider further.
        boxCollider.Size = size / 2;
        // Aims 3 above the guard's place. Thrown from (0, 3) at a guard at (10, 0), the difference
        // is (10, 0), and normalising it makes the velocity (speed, 0).
        thisRB.Velocity = Vector2.Normalize(enemy.Node.Place + heightOffset - Node.Place) * speed;
        thisRB.Spin = angularVelocity;
    }

    public override void TouchBegan(in Contact contact)
    {
        Node other = contact.Other.Node;
        if (objExploded || target is not { } guard)
            return;
        if (other.Layer == Layers.Enemy && other.GetAbove<EnemyPatrol>() == guard && !guard.isEnemyDied)
        {
            // The direction is read while the thing still flies, because Explode sets the velocity
            // to zero. Flying left, with X below 0, means that the blow comes from the right.
            guard.FallDown(new() { By = HitBy.Kick, FromRight = thisRB.Velocity.X < 0 });
            Node.Position = guard.Node.Position with { Y = Node.Position.Y };
            Explode();
        }
        else if (other.Layer == Layers.Ground)
            HitWall(other, guard);
    }

    public void Explode()
    {
        objExploded = true;
        afterHit?.Active = true;
        beforeHit?.Active = false;
        Stop();
        Later(1.2f, Vanish);
    }

    /// <summary>The hero is revived before he took the thing: it is back in its place.</summary>
    void IRemembered.Undo()
    {
        // A Vanish still pending from Explode would otherwise hide the thing again after the
        // revive.
        CancelLater(Vanish);
        // Has to come before the body is made dynamic again, since Stop makes it kinematic.
        Stop();
        (target, objExploded, thisRB.Kind) = (null, false, BodyKind.Dynamic);
        (Node.Active, Node.Layer, Node.Position, Node.Angle, boxCollider.Size) = (true, Layers.Swingable, place, 0, size);
        afterHit?.Active = false;
        beforeHit?.Active = true;
    }

    private void Vanish() => Node.Active = false;

    private void Stop() => (thisRB.Kind, thisRB.Velocity, thisRB.Spin) = (BodyKind.Kinematic, Vector2.Zero, 0);

    /// <summary>Through a pane the guard hears it.</summary>
    private void HitWall(Node wall, EnemyPatrol guard)
    {
        if (wall.GetAbove<GlassScattering>() is { } glass)
        {
            // A pane that is already broken does not stop the thing: it flies on and can still hit
            // the guard.
            if (glass.glassBroken)
                return;
            glass.TentativeCollisionCheck(thisRB.Velocity.X);
            guard.AlertPlayer();
        }
        Explode();
    }
}
