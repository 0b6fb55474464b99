namespace Velbrand;

/// <summary>Beside the hero's animator: his shot is over when the umbrella is closed.</summary>
public sealed class PlayerStateMachine : Component
{
    private Animator? animator;

    public override void Created()
    {
        animator = Node.Get<Animator>();
        animator?.LeftState += OnStateExit;
    }

    public override void Destroyed() => animator?.LeftState -= OnStateExit;

    private static void OnStateExit(string state)
    {
        if (state == "UmbrellaEnd")
            LevelManager.Instance?.playerController?.isShooting = false;
    }
}
