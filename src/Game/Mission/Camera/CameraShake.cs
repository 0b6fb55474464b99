namespace Velbrand;

/// <summary>Jitters the camera for a moment when something explodes, hits or lands.</summary>
public sealed class CameraShake : Component
{
    public void CamShakeEffect(float shakeTime, float shakeAmount, float shakeSpeed, bool is3Dshake) => Open.Seam();
}
