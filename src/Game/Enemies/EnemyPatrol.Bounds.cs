namespace Velbrand;

// Where he walks and how far he sees.
public sealed partial class EnemyPatrol
{
    public Vector3 leftPatrolEndPosition, rightPatrolEndPosition;
    /// <summary>The stretch that he searches.</summary>
    public Vector3 patrolLeftEndPosition, patrolRightEndPosition;
    public float leftEndPoint_ScopeHandle, rightEndPoint_ScopeHandle;
    public float widthOfScopeSpriteRend, roomWidth, totalPatrolDistance, initialYPosition;
    public bool isEnemyOnInclinedPath, outsideBuilding;
    /// <summary>Degrees of the stairs under him.</summary>
    public float groundElevation;
    /// <summary>The room that he belongs to.</summary>
    public BoxCollider? roomSizeCollider;
    public TwoPanelDoor? leftDoor, rightDoor;
    public Material? scopeMaterial;
}
