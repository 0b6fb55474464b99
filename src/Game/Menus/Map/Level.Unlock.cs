namespace Velbrand;

// Shows that a level was won and the next one opens.
public sealed partial class Level
{
    private const float OpeningDelay = 1, StarsDelay = 1.5f, LineDelay = 2, PartDelay = 3.5f;
    private const float ZoomDelay = 0.3f, ShortDelay = 0.1f;

    private const float Degrees = 180 / MathF.PI;

    /// <summary>In world units per second.</summary>
    private const float FlightSpeed = 900;

    public void NextLevelUnlock()
    {
        ShowCurrent();
        // The player may have left the map between the stars and the next level.
        if (Manager.areStarsStamped)
            EnableStars(levelModel?.stars ?? 0);
        else
            Later(StarsDelay, LevelCompleted);
        if (levelNo % LevelsOfPart == 0)
            Later(PartDelay, ChapterCompleted);
        else
            Later(LineDelay, UnlockNextLevel);
    }

    /// <summary>Stamps the stars onto the level.</summary>
    public void LevelCompleted()
    {
        starPanel.Active = Manager.areStarsStamped = true;
        if (levelModel is not { stars: <= 3 and var won })
            return;
        int shown = Math.Max(won, 1);
        EnableStars(shown);
        Node.Get<Animator>()?.Play($"{shown}Star_anim");
    }

    public void UnlockNextLevel()
    {
        ShowDone();
        lineGlow?.Active = true;
        lineGlow?.Get<Image>()?.Fill = 0;
        OnNextLevelUnlocked?.Invoke($"L{levelNo + 1}", Node.Position, lineGlow);
    }

    /// <summary>Leads to the next part of the map, which begins after this level.</summary>
    public void ChapterCompleted()
    {
        ShowDone();
        lineGlow?.Active = true;
        if (World.Find("MainMenu_New")?.Get<ChapterMenuHandler>() is { } menu && levelNo / LevelsOfPart < menu.menuItems.Count)
        {
            ScrollMenuItem next = menu.menuItems[levelNo / LevelsOfPart];
            menu.MenuButtonClicked(next);
            next.Node.Get<Animator>()?.Play("ChapterUnlock");
        }
    }

    /// <summary>Called on every level when one opens. Only the level with that code reacts.</summary>
    public void NextLevel(string levelName, Vector3 previousPos, Node? line)
    {
        if (levelName != levelCode)
            return;
        CloseChoice();
        if (levelNo % LevelsOfPart != 1 && flight is { } marker)
        {
            Vector3 way = Node.Position - previousPos;
            duration = way.Length() / FlightSpeed;
            marker.Position = previousPos;
            marker.Rotation = new(0, 0, MathF.Atan2(way.Y, way.X) * Degrees);
            marker.Active = true;
            marker.MoveTo(Node.Position, duration).Ease(Ease.Linear).Then(() =>
            {
                if (marker.Active)
                    Later(ShortDelay, PlayUnlockAnimAfterZoomIn);
                marker.Active = false;
            });
            StartRoutine(GlowLineFill(line));
        }
        Later(ZoomDelay, CameraZoomDelay);
    }

    /// <summary>The light runs along the line as the marker flies.</summary>
    public IEnumerator<Wait> GlowLineFill(Node? line)
    {
        if (line?.Get<Image>() is not { } glow)
            yield break;
        for (float time = 0; time < duration; time += World.Time.Delta)
        {
            glow.Fill = time / duration;
            yield return Wait.Frame;
        }
        glow.Fill = 1;
        line.Parent?.Get<Image>()?.On = false;
    }

    public void CameraZoomDelay()
    {
        CloseChoice();
        OnCameraZoomIn?.Invoke(Node.Place);
    }

    public void PlayUnlockAnimAfterZoomIn() => Node.Get<Animator>()?.Play("UnlockLevel");

    // The clip of the lock calls these three, in this order.

    public void LockDisabled()
    {
        currentLevel.Active = true;
        currentLevel.Get<Animator>()?.Play("EnableCurrentLevel");
    }

    public void EnableCurrentLevel()
    {
        levelModel?.isRecentlyunlocked = true;
        ShowCurrent();
        Map?.LoadChapter(levelNo);
    }

    public void OnUnlockCompleted()
    {
        ZoomOutAnimation();
        Later(ShortDelay, CurrentLevelAnimation);
    }

    public void CurrentLevelAnimation()
    {
        isAnimationStarted = false;
        Node.Get<Animator>()?.Play("CurrentLevel");
    }

    public void PlayCurrentLevelAnimation()
    {
        if (IsNext)
            CurrentLevelAnimation();
    }

    public void ZoomOutAnimation() => OnCameraZoomOut?.Invoke();

    /// <summary>The camera turns away from the level that the player has tapped meanwhile.</summary>
    private static void CloseChoice() => DifficultyLevelSelectionScreen.OnMap?.OnClickedDismissButton();

    public void StarAnimationCompleted()
    {
    }

    public void DisableBlockerPanel() => MainCanvas.MainCanvasInstance?.blockingPanel?.Active = false;
}
