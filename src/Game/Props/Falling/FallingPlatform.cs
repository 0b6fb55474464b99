namespace Velbrand;

/// <summary>A load on a rope. Shot, it falls and crushes everybody below; on the floor it breaks into its pieces, which come to rest.</summary>
public sealed class FallingPlatform : Component, IShootable
{
    private const float WoodVolume = 0.7f;

    public Node? rope, dustParticles;
    /// <summary>Crushes people while the load falls.</summary>
    public Node? platform2D;
    /// <summary>The hanging load; on the floor its pieces take its place.</summary>
    public Node? whole;
    public List<Body> rigidbodies = [];
    public MaterialType materialType;
    /// <summary>Seconds after the landing until all pieces are fixed in place.</summary>
    public float setKinematicDelay = 2;
    public Body thisRigidBody = null!;
    public float volume;
    public Vector3 platformPos;
    public List<Vector3> fragmentPositions = [];

    private long landed = -1;

    /// <summary>The hero stands below the load. A gangway crushes nobody.</summary>
    public bool WouldHitHero => platform2D?.Get<BoxCollider>() is { Bounds: var zone } && LevelManager.Instance?.playerController is { bounds: var hero }
        && hero.Min.X <= zone.Max.X && hero.Max.X >= zone.Min.X && hero.Min.Y <= zone.Max.Y;

    /// <summary>No gunman of the tower stands below the load. A gangway crushes nobody.</summary>
    internal bool HitsNobody => platform2D?.Get<BoxCollider>() is { Bounds: var zone }
        && LevelManager.Instance?.enemyController.HasGunmanBelow(zone) is false;

    private float UsualVolume => materialType == MaterialType.Wood ? WoodVolume : 1;

    public override void Created()
    {
        thisRigidBody = Node.Get<Body>()!;
        platformPos = Node.Position;
        volume = UsualVolume;
    }

    public override void FirstFrame()
    {
        dustParticles?.Active = false;
        platform2D?.Active = false;
        fragmentPositions = [.. rigidbodies.Select(static piece => piece.Node.LocalPosition)];
    }

    public void HandleBulletHit()
    {
        thisRigidBody.Kind = BodyKind.Dynamic;
        platform2D?.Active = true;
        rope?.Active = false;
    }

    /// <summary>The load falls again, in silence, and crushes nobody: it may have missed those who stand below it now.</summary>
    public void SetInteractedOnResume()
    {
        volume = 0;
        HandleBulletHit();
        platform2D?.Active = false;
    }

    /// <summary>Only a floor counts, not a wall or a gallery that the load brushes past.</summary>
    public override void TouchBegan(in Contact contact)
    {
        const float steep = 0.7f;
        if (!contact.Solid || contact.Normal.Y <= steep || contact.Other.Node.Layer != Layers.Ground || thisRigidBody.Kind != BodyKind.Dynamic)
            return;
        // Where two floors meet the load touches both, but lands once.
        if (landed != World.Time.Frame)
            Land();
        landed = World.Time.Frame;
    }

    public void SetRigidBodiesKinematic()
    {
        foreach (Body piece in rigidbodies)
            Hold(piece);
        Hold(thisRigidBody);
    }

    public void Reset()
    {
        CancelLater(SetRigidBodiesKinematic);
        rope?.Active = true;
        whole?.Active = true;
        dustParticles?.Active = false;
        platform2D?.Active = false;
        foreach ((Body piece, Vector3 place) in rigidbodies.Zip(fragmentPositions))
        {
            Hold(piece);
            piece.Node.Active = false;
            (piece.Node.LocalPosition, piece.Node.LocalRotation) = (place, Vector3.Zero);
        }
        Hold(thisRigidBody);
        Node.Position = platformPos;
    }

    private void Land()
    {
        if (rigidbodies.Count > 0)
            whole?.Active = false;
        foreach (Body piece in rigidbodies)
            Scatter(piece);
        dustParticles?.Active = true;
        platform2D?.Active = false;
        CameraShake.Blast();
        string clip = materialType == MaterialType.Wood ? "sfx_platform_drop_wooden" : "sfx_platform_drop_metal";
        float pitch = Sound.AnyPitch;
        Sound.Play(clip, pitch, volume);
        volume = UsualVolume;
        if (!IsLater(SetRigidBodiesKinematic))
            Later(setKinematicDelay, SetRigidBodiesKinematic);
    }

    /// <summary>Pieces fly off to their own side.</summary>
    private void Scatter(Body piece)
    {
        const float aside = 2, up = 7;
        if (piece.Kind == BodyKind.Dynamic)
            return;
        piece.Node.Active = true;
        piece.Kind = BodyKind.Dynamic;
        piece.Velocity = new Vector2(aside * piece.Node.LocalPosition.X, up * World.Random.NextSingle());
        piece.Spin = -30 * piece.Velocity.X;
    }

    private static void Hold(Body body) => (body.Kind, body.Velocity, body.Spin) = (BodyKind.Kinematic, Vector2.Zero, 0);
}
