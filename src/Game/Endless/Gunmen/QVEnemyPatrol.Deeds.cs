namespace Velbrand;

// What the gunman does now, and the names other code uses to ask for it.
public sealed partial class QVEnemyPatrol
{
    private readonly HoldingPost onPost;
    internal GunmanDeed deed;

    public QVEnemyPatrol() => deed = onPost = new(this);

    /// <summary>The gunman's deed, by name.</summary>
    public string Doing => deed.GetType().Name;

    public bool isEnemyDied => deed is Killed;

    public bool IsEnemyFallDown => deed is Floored or Asleep;

    /// <summary>A dart has put the gunman to sleep.</summary>
    public bool isCollapsed => deed is Asleep;

    /// <summary>The gunman falls through the air.</summary>
    public bool canFallFromBalcony => deed is Toppling { Falls: true };

    public bool targetedToBarrel => deed is Shooting { IsAtBarrel: true };

    public bool IsShooting() => deed is Shooting;

    /// <summary>The gunman stands with his gun raised: he may shoot, kick and be knocked over.</summary>
    private bool IsUp => deed is HoldingPost or Shooting;

    /// <summary>Starts another deed. What the gunman did until now is cut off.</summary>
    private void Do(GunmanDeed next) => AnyDeed.Change(ref deed, next, isCutOff: true);

    /// <summary>What a gunman does.</summary>
    internal abstract class GunmanDeed(QVEnemyPatrol gunman) : AnyDeed(gunman)
    {
        protected QVEnemyPatrol Gunman { get; } = gunman;
    }

    /// <summary>The gunman waits for the hero, or reels from a hit.</summary>
    internal sealed class HoldingPost(QVEnemyPatrol gunman) : GunmanDeed(gunman);
}
