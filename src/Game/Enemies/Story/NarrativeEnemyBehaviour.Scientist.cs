namespace Velbrand;

// The professor's scene, step by step: untied, freed, thanked for, and dead.
public sealed partial class NarrativeEnemyBehaviour
{
    private Node? looseRopes;

    /// <summary>The hero has been beside the professor or above him, and has not left the room since.</summary>
    private bool wasPassed;

    /// <summary>The professor still has to be freed, and to say what he knows.</summary>
    internal bool IsPrisoner => IsScientist && !isDead;

    /// <summary>Whether the hero has leapt or dashed past the professor and landed: he comes back, as nobody else knows the word.</summary>
    private bool IsScientistMissed()
    {
        if (!IsScientist || player is not { } hero || roomSizeCollider is not { } room)
            return false;
        Vector2 way = Vector2.Abs(hero.Node.Place - Node.Place);
        wasPassed = Mission?.cameraController?.roomFollow == room && (wasPassed || way.X <= scope);
        return wasPassed && way.Y < SameFloor;
    }

    /// <summary>The hero goes to the professor, as soon as he stands and nobody fights him: a dash or a hit would end his way there.</summary>
    public void UntieScientist()
    {
        if (player is not { IsGrounded: true, IsPlayerInCombatMode: false } hero || !hero.CanPlayerMoveUsingJoystick())
            return;
        hero.SetVelocityZero();
        Mission?.NoteForRevive(this);
        List<SoundSource> music = AudioSources.Instance.music;
        SoundManager.Instance.PlayMusic("music_professor_rescue", 2);
        SoundManager.Instance.Pause(music[0]);
        SoundManager.Instance.Stop(music[1]);
        animator.On = isEnemyPaused = isDeathSequenceStarted = true;
        hero.TargtedEnemy = Node;
        hero.PausedByNarratveEnemy = true;
        hero.Do(new Untying(hero, this));
    }

    /// <summary>Somebody has struck the hero down before the knots were open: the professor waits until he comes back.</summary>
    internal void WaitOn()
    {
        isEnemyPaused = isDeathSequenceStarted = false;
        player?.PausedByNarratveEnemy = false;
    }

    /// <summary>The knots are open.</summary>
    public void TriggerGetUpAnimationForScientist()
    {
        ShowLooseRopes();
        audioSource?.Stop();
        audioAttenuation?.On = false;
        SetEnemyAnimationState(AnimationState.GetUp);
        player?.SetIdleState();
    }

    /// <summary>The professor stands: he and the hero step back and look at each other.</summary>
    public void GetUpAnimation()
    {
        const float time = 0.7f, distance = 8;
        if (player is not { } hero)
            return;
        SetEnemyAnimationState(AnimationState.Talk);
        Later(0.2f, PauseAnimator);
        DialogueController.instance?.DisableHUD();
        hero.SetWalkAnimationForZuvek(0);
        float back = hero.IsFacingRight ? -distance : distance;
        hero.GoToPosition(new(hero.Node.Position.X + back, Node.Position.Y, hero.playerZvalue), hero.SetIdleAnimation, time);
        Node.MoveTo(Node.Position with { Z = Depths.Guards }, time).Then(() =>
        {
            IsFacingRight = hero.Node.Position.X >= Node.Position.X;
            hero.IsFacingRight = !IsFacingRight;
            Say(2, ScientistSetStateTalk);
        });
    }

    public void PauseAnimator() => animator.On = false;

    public void ScientistSetStateTalk()
    {
        animator.On = true;
        Say(3, ScientistHeadExplodeSequence, takesScreen: true, isDark: true);
    }

    public void ScientistHeadExplodeSequence()
    {
        if (player is { } hero)
            hero.GoToPosition(hero.Node.Position with { Z = hero.playerZvalue }, null, 0.3f);
        ScientistDeath();
        Say(4, null, takesScreen: true, delay: 2);
        // Not at the end of the talk: before it begins, the hero may reach a checkpoint.
        ScientistDead();
    }

    public void ScientistDeath()
    {
        End();
        List<SoundSource> music = AudioSources.Instance.music;
        SoundManager.Instance.Stop(music[2]);
        SoundManager.Instance.Resume(music[0]);
        Cry("sfx_head_explosion");
        Cry("sfx_enemy_die1");
    }

    public void ScientistDead()
    {
        if (GameManager.Instance.currentLevelCode == "L9")
            Mission?.objectiveController.UpdateObjective(ObjectiveType.kRescueProfessor);
    }

    public void EnableRescueButton()
    {
        player?.PausedByNarratveEnemy = false;
        SetVisibilityStatusForShootButton(!GlassesView.IsOn);
    }

    private void ShowLooseRopes()
    {
        looseRopes = RopesAt(World, Node.Place);
        looseRopes?.Active = true;
    }

    /// <summary>The loose ropes of the chair that stands there.</summary>
    internal static Node? RopesAt(World world, Vector2 place)
    {
        foreach (Hit hit in world.Physics.FindAll(Probe.Circle(place + Vector2.UnitY, 0.5f), Layers.Default))
        {
            if (hit.Node.Tag == Tags.Chair && hit.Node.Children.Count > 0)
                return hit.Node.Children[0];
        }
        return null;
    }
}
