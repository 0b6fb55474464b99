namespace Velbrand;

// Which way a guard looks.
public sealed partial class EnemyPatrol
{
    /// <summary>1 to the right, -1 to the left.</summary>
    internal float Side => IsFacingRight ? 1 : -1;

    /// <summary>Turning the guard mirrors everything attached to him, so bars and texts are turned back.</summary>
    public bool IsFacingRight
    {
        get => Node.Scale.X >= 0;
        set
        {
            Facing.Turn(Node, value, HealthPointsBg);
            if (hitPointsText is { Active: true } text)
                text.Scale = new(Side, 1, 1);
            CheckAndUpdateEnemyProgressBarDirectionInSearchState();
            ScopeControls();
        }
    }

    private Vector3 Readable => new(0, IsFacingRight ? 0 : 180, 0);

    /// <summary>The guard walks the way he looks, whichever way he went before.</summary>
    public void UpdateFacingDirection()
    {
        speed = Side * MathF.Abs(speed);
        IsFacingRight = IsFacingRight;
    }

    /// <summary>Called by clips that turn the guard: above 0 to the right, below to the left.</summary>
    public void CheckAndFlip(float sign)
    {
        if (sign != 0)
            IsFacingRight = sign > 0;
    }

    public void TargetHeroCharcter()
    {
        if (player is { } hero && (hero.Node.Position.X - Node.Position.X) * Node.Scale.X < 0)
            IsFacingRight = !IsFacingRight;
    }

    /// <summary>Turns to a place and walks there; with several times his speed if the guard hurries.</summary>
    internal void Head(bool right, float hurry)
    {
        IsFacingRight = right;
        speed = Side * hurry * propertiesComponent.walkSpeed;
    }
}
