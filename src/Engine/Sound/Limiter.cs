namespace Velbrand.Engine;

/// <summary>
/// Keeps the mix below full scale, with room for the curve between two samples. It looks one block ahead, so the volume has come down
/// before a peak arrives; it goes up again slowly.
/// </summary>
internal sealed class Limiter
{
    private const float Ceiling = 0.78f;
    private const float Recovery = 0.03f; // of full volume, a block

    private readonly float[] held = new float[2 * Mixer.Block];
    private float gain = 1, heldLimit = 1;

    /// <summary>Takes a block in and gives back the one before.</summary>
    public void Run(Span<float> block)
    {
        float peak = 0;
        foreach (float sample in block)
            peak = Math.Max(peak, Math.Abs(sample));
        float limit = peak > Ceiling ? Ceiling / peak : 1;

        // The gain at each border suits both blocks that meet there, so a straight line between two borders never is too high.
        float next = Math.Min(Math.Min(limit, heldLimit), gain + Recovery);
        float step = (next - gain) / Mixer.Block;
        for (int i = 0; i < block.Length; i += 2)
        {
            float left = block[i], right = block[i + 1];
            block[i] = held[i] * gain;
            block[i + 1] = held[i + 1] * gain;
            (held[i], held[i + 1]) = (left, right);
            gain += step;
        }
        (gain, heldLimit) = (next, limit);
    }
}
