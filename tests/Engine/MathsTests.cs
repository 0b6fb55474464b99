/*
 * Checks the smoothing helpers in Maths by running them over the same span of time in frames of
 * different length and comparing where they arrive, and checks AngleBetween on fixed pairs of
 * vectors.
 */
namespace Velbrand.Engine.Tests;

public sealed class MathsTests
{
    /// <summary>The same curve whatever the frames, without ever swinging over.</summary>
    [Theory]
    [InlineData(0.001f)]
    [InlineData(0.016f)]
    [InlineData(0.1f)]
    public void Follows_a_target_evenly_whatever_the_frames(float frame)
    {
        float place = 0, speed = 0, half = 0;
        for (float time = 0; time < 5; time += frame)
        {
            float next = Maths.Follow(place, 100, ref speed, 0.5f, frame);
            Assert.InRange(next, place, 100.001f);
            place = next;
            // The frame ends at time + frame, so half keeps the last place reached within the
            // smooth time of 0.5; the extra 0.0001 allows for rounding in the sum.
            if (time + frame <= 0.5001f)
                half = place;
        }
        Assert.Equal(100, place, 0.01f);
        Assert.InRange(half, 56, 60); // 59.4 after exactly the smooth time
    }

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(240)]
    public void A_share_of_the_rest_each_frame_leads_equally_far_whatever_the_frames(int rate)
    {
        // At 60 frames, 2% of the rest a frame leaves 0.98^60 = 0.298 of the way, hence 70.2.
        float place = 0;
        for (int i = 0; i < rate; i++)
            place = Maths.Mix(place, 100, Maths.Share(0.02f, 1f / rate));
        Assert.Equal(70.2f, place, 0.1f);
    }

    [Theory]
    [InlineData(1, 0, 0, 1, 90)]
    [InlineData(1, 0, -3, 0, 180)]
    [InlineData(0, 2, 1, 1, 45)]
    [InlineData(0, 0, 1, 1, 0)]
    public void Angles_have_no_sign(float x, float y, float otherX, float otherY, float angle) =>
        Assert.Equal(angle, Maths.AngleBetween(new(x, y), new(otherX, otherY)), 0.001f);
}
