namespace Velbrand;

// While a camera sees the hero: sirens, and guards in two waves.
public sealed partial class CCCameraController
{
    private const float FirstWave = 0.25f, FirstLessonWave = 0.08f, SecondWave = 0.6f, AlarmTime = 15;
    private const int ShootLesson = 11;

    private int firstCount, secondCount;
    private bool isFirstSent, isSecondSent;
    /// <summary>Guards that the camera of the lesson may still call.</summary>
    private int tutSpawnLimit = 1;
    private bool tutorialShoot;

    /// <summary>The tour from the camera to its computers is over, and the clock runs.</summary>
    public event Action? OnAlarmsActivated;

    // The lesson: one guard comes, and when he is dead the player learns to shoot the camera.

    public void StartCamShootTutorial()
    {
        // Not at the end of the lesson: another talk may cut it off.
        tutorialShoot = true;
        if (GameManager.Instance.hardLevelSelected || DialogueController.instance is not { } teacher)
            EnableTutorialShoot();
        else
            teacher.DisplayDialogue(ShootLesson, onDialogueEnd: EnableTutorialShoot, disableHUD: true);
    }

    public void EnableTutorialShoot()
    {
        tutorialShoot = true;
        Mission?.mainDriver?.weaponSelectionScript?.EquipWeapon(Constants.GUN);
    }

    /// <summary>
    /// A retry has taken the guard away: the camera has to call another one, or the lesson would never end. Who has learned it meets him again on
    /// hard only.
    /// </summary>
    public void ResetCameraSpawnLimitForTutorial()
    {
        if (!tutorialShoot || GameManager.Instance.hardLevelSelected)
            tutSpawnLimit = 1;
    }

    // A tour to the computers that shut it down, and a clock. No level starts it.

    public void activateAlarms()
    {
        foreach (SecurityRoom? computer in hackSources)
            ShowComputer(computer);
        if (Mission?.unlockTriggersController.GetTriggerPublisherForReceiver(Node)?.Get<SecurityRoom>() is { } other)
            ShowComputer(other);
    }

    public void CountDownTimerFinished()
    {
        disableAlarmTriggers();
        Mission?.LevelFailed();
    }

    /// <summary>The camera is out of order: its alarm ends completely.</summary>
    public void disableAlarmTriggers()
    {
        // The countdown of a base that blows itself up goes on.
        if (Mission?.mainDriver is { isSelfDestructionMode: false } driver)
            driver.DisableCountDownTimer();
        canTrackPlayer = playerDetected = false;
        disableTimerForCamera();
        foreach (SecurityRoom? computer in hackSources)
            computer?.stopHintAnimations();
    }

    public void disableTimerForCamera() => Mission?.timeManager.RemoveTimer(CountDownTimerFinished);

    private void RaiseAlarm(BoxCollider room)
    {
        if (Mission is not { } mission)
            return;
        playerDetected = true;
        Sweep(false);
        Sound.Loop(Alarm);
        mission.mainDriver?.EnableRedAlertForCanvas();
        mission.mainDriver?.ChangeIncrementState(true);
        mission.enemyController.CheckAndAlertAllEnemiesInTheCurrentFloorFromCamera(room.Node);
    }

    private void EndAlarm()
    {
        if (playerDetected)
        {
            SoundManager.Instance.Stop(Alarm);
            Mission?.mainDriver?.DisableRedAlertForCanvas();
            Mission?.mainDriver?.ChangeIncrementState(false);
        }
        playerDetected = isFirstSent = isSecondSent = false;
        Sweep(true);
    }

    private void CallGuards(LevelManager mission)
    {
        float alarm = mission.mainDriver?.GetCameraTimerProgressValue() ?? 0;
        if (alarm >= SecondWave && !isSecondSent)
        {
            isSecondSent = true;
            SpawnEnemies(mission, secondCount);
        }
        else if (alarm >= (tutorialCam ? FirstLessonWave : FirstWave) && !isFirstSent)
        {
            isFirstSent = true;
            SpawnEnemies(mission, firstCount);
        }
    }

    private void SpawnEnemies(LevelManager mission, int count)
    {
        if (RoomOnScreen is null || (tutorialCam && tutSpawnLimit-- <= 0))
            return;
        mission.numOfCCTVDetects++;
        mission.mainDriver?.alarmsTriggered = true;
        mission.enemyController.genarateHadrik = false;
        if (tutorialCam)
            mission.enemyController.SpawnEnemies(1, false, roomSizeCollider, StartCamShootTutorial);
        else
            mission.enemyController.SpawnEnemies(count, false, roomSizeCollider, null);
    }

    /// <summary>"2-5,3-10" calls two guards, then three. The seconds are not used.</summary>
    private void ReadWaves(string text)
    {
        if (text.Length == 0)
            return;
        if (text.Split(',') is [var first, var second])
            (firstCount, secondCount) = (Invariant.Int(first.Split('-')[0]), Invariant.Int(second.Split('-')[0]));
        if (firstCount <= 0 || secondCount <= 0)
            Log.Write($"the catalogue says \"{text}\" about the guards that a camera calls, expected \"2-5,3-10\"");
    }

    private void ShowComputer(SecurityRoom? computer)
    {
        if (computer is null || view is not { } camera)
            return;
        computer.showHintAnimations();
        Vector3 home = camera.GetCameraPosition();
        camera.GoToPosition(computer.Node.Position, null, () => camera.resetCameraToDefaultPosition(home, StartClock));
    }

    private void StartClock()
    {
        Mission?.mainDriver?.ShowCountDownTimer();
        OnAlarmsActivated?.Invoke();
        Mission?.timeManager.AddTimer(AlarmTime, CountDownTimerFinished, Node);
        Sound.Loop(Alarm);
    }
}
