/*
 * Drives a CarouselScroll with five cards by finger, arrow and wheel, and checks which card ends
 * in the middle, which can be tapped and when the arrows work. The constructor builds the row by
 * hand on a MenuStage; the tests then send input to the stage's World and let Pass run frames
 * until the row has come to rest. Card stands in for a real item and keeps what the carousel last
 * told it through SetButtonActive. Ready turns that into indices, so a check for one index also
 * proves that the other cards are closed.
 */
namespace Velbrand.Tests;

public sealed class CarouselTests : IDisposable
{
    /// <summary>
    /// From the middle of one card to the middle of the next: 400 for the card and 52 for itemGap.
    /// </summary>
    private const float Distance = 452;

    private readonly MenuStage stage = new();
    private readonly CarouselScroll carousel;
    private readonly List<Card> cards = [];

    public CarouselTests()
    {
        // The row stays off until cards, gap and arrows are in place, so the carousel starts with
        // everything it needs.
        var row = new Node("row", stage.Canvas) { Active = false };
        row.Add(new Area { Margin = 0 });
        row.Add(new Image { Alpha = 0 });
        var content = new Node("content", row);
        content.Add(new Area { AnchorMin = new(0.5f, 0), AnchorMax = new(0.5f, 1) });
        row.Add(new ScrollView { Content = content.Area });
        for (int i = 0; i < 5; i++)
        {
            var card = new Node($"card {i}", content);
            card.Add(new Area { Size = new(400, 560) });
            cards.Add(card.Add<Card>());
        }
        carousel = new() { itemGap = 52, leftButton = AddArrow("left"), rightButton = AddArrow("right") };
        row.Add(carousel);
        row.Active = true;
        Pass(0.1f);
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    // Slow drags go to the nearest card; a flick goes exactly one further, whatever its length.
    [InlineData(-1.6f, 0.5f, 2)]
    [InlineData(-0.4f, 0.5f, 0)]
    [InlineData(-1.6f, 0.1f, 1)]
    [InlineData(-0.05f, 0.1f, 0)]
    [InlineData(-20, 0.5f, 4)]
    [InlineData(1, 0.5f, 0)]
    public void The_finger_chooses_the_card(float distance, float seconds, int expected)
    {
        // The distance is counted in cards. A drag of -1.6 is about 723 to the left: in 0.5 s it
        // ends at card 2, in 0.1 s it is a flick and ends at card 1. Drags beyond the row stop at
        // card 0 or 4.
        Drag(distance * Distance, seconds);
        Pass(0.4f);
        Assert.Equal(expected, carousel.currentIndex);
        Assert.Equal([expected], Ready());
        Assert.Equal(1.1f, cards[expected].Node.Scale.X, 3);
        Assert.Equal(960, cards[expected].Node.Area!.ScreenMiddle.X, 1);
        // At either end of the row, the arrow that would lead out of it is off.
        Assert.Equal((expected != 0, expected != 4), (carousel.leftButton!.Interactable, carousel.rightButton!.Interactable));
    }

    [Theory]
    [InlineData(Distance, 3)]
    [InlineData(-Distance, 1)]
    [InlineData(0, 2)]
    public void A_tap_on_a_neighbouring_chapter_brings_it_into_the_middle(float fromMiddle, int expected)
    {
        (carousel.isChapterScroll, carousel.currentIndex) = (true, 1);
        // The arrow moves from 1 to 2, so the neighbours to be tapped are 1 and 3.
        carousel.OnChapterChangeClicked(leftButton: false);
        Pass(0.4f);
        // Also for whoever double-clicks everything.
        for (int i = 0; i < 2; i++)
        {
            // The second tap falls on the same place, where another card has arrived by then:
            // after 3 was chosen, 4 follows on the right. It must not be chosen as well.
            stage.World.Touches.Down(1, new(960 + fromMiddle, 540));
            Pass(0.1f);
            stage.World.Touches.Up(1, new(960 + fromMiddle, 540));
            Pass(0.3f);
        }
        Assert.Equal([expected], Ready());
        Assert.Equal(960, cards[expected].Node.Area!.ScreenMiddle.X, 1);
    }

    [Fact]
    public void No_card_can_be_tapped_on_the_way()
    {
        carousel.OnChapterChangeClicked(leftButton: false);
        Pass(0.1f);
        Assert.Empty(Ready());
        Pass(0.3f);
        Assert.Equal([1], Ready());
        // With scrolling off, a drag over a whole card's distance leaves the index at 1.
        carousel.SetScrollActive(false);
        Drag(-Distance, 0.5f);
        Assert.Equal(1, carousel.currentIndex);

        // Nor can the arrows be used while the row glides by itself to a new chapter, and until that is open.
        carousel.StartRoutine(carousel.SnapToIndex());
        Pass(0.3f);
        Assert.False(carousel.leftButton!.Interactable || carousel.rightButton!.Interactable);
        carousel.SetScrollActive(true);
        // Card 1 has a neighbour on both sides, so both arrows come back.
        Assert.True(carousel.leftButton.Interactable && carousel.rightButton.Interactable);
    }

    [Fact]
    public void A_finger_that_was_there_before_the_row_could_move_chooses_nothing()
    {
        carousel.OnChapterChangeClicked(leftButton: false);
        Pass(0.4f);
        carousel.SetScrollActive(false);
        Vector2 from = new(960, 900);
        // The finger goes down while the row is locked and lifts after it is free. That release
        // must not pass for a flick to the left, which would lead to card 2.
        stage.World.Touches.Down(1, from);
        Pass(0.02f);
        stage.World.Touches.Move(1, from - new Vector2(50, 0));
        Pass(0.3f);
        carousel.SetScrollActive(true);
        stage.World.Touches.Up(1, from - new Vector2(60, 0));
        Pass(0.4f);
        Assert.Equal(1, carousel.currentIndex);
        Assert.Equal([1], Ready());
    }

    [Fact]
    public void A_swipe_on_a_touchpad_does_not_run_to_the_last_card()
    {
        // Eight notches within 0.16 s count as one swipe and move one card. After a pause of 0.4 s
        // a single notch counts again.
        for (int notch = 0; notch < 8; notch++)
        {
            stage.World.Interface.Wheel(new(960, 540), -1);
            Pass(0.02f);
        }
        Pass(0.4f);
        Assert.Equal([1], Ready());
        stage.World.Interface.Wheel(new(960, 540), -1);
        Pass(0.4f);
        Assert.Equal([2], Ready());
    }

    private IEnumerable<int> Ready() => cards.Index().Where(c => c.Item.CanTap).Select(c => c.Index);

    private Button AddArrow(string name) => stage.AddChild(name).Add<Button>();

    /// <summary>
    /// Runs whole frames of 0.02 s until the time is reached; 0.02 gives exactly one.
    /// </summary>
    private void Pass(float seconds)
    {
        for (float time = 0; time < seconds; time += 0.02f)
            stage.World.Frame(0.02f);
    }

    private void Drag(float distance, float seconds)
    {
        Vector2 from = new(960, 900);
        stage.World.Touches.Down(1, from);
        Pass(0.02f);
        // One frame has gone by with the finger down, so 0.5 s leaves 24 moves and 0.1 s leaves 4.
        // The last move reaches the full distance, and the finger lifts there.
        int steps = (int)(seconds / 0.02f) - 1;
        for (int i = 1; i <= steps; i++)
        {
            stage.World.Touches.Move(1, from + new Vector2(distance * i / steps, 0));
            Pass(0.02f);
        }
        stage.World.Touches.Up(1, from + new Vector2(distance, 0));
        Pass(0.02f);
    }

    private sealed class Card : Component, ICarouselItem
    {
        public bool CanTap { get; private set; }

        public void SetButtonActive(bool status) => CanTap = status;

        /// <summary>
        /// ICarouselItem demands it, but no test here looks at the fade.
        /// </summary>
        public void UpdateFade(Colour colour)
        {
        }
    }
}
