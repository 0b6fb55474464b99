/*
 * Compares the player's state with what a chapter should leave behind, and notes contradictions
 * without stopping the campaign. Live calls CheckLoadout when a mission begins and CheckRecord
 * once it is won, while Listen receives the log during Play. Their findings go through Complain
 * into faults, and a single entry there makes Play return 1.
 */
namespace Velbrand.Bots;

// What must be true between two missions.
internal sealed partial class CampaignTrial
{
    /// <summary>The hero carries the weapons of the chapter, with all the improvements that the player has bought.</summary>
    private void CheckLoadout(int chapter)
    {
        game.Wait(0.5f);
        string[] carried = [.. Player.selectedArmories.Select(static weapon => weapon.objectCode).Order()];
        if (!carried.SequenceEqual(GameSessionHandler.WeaponsOfChapter(chapter).Order()))
            Complain($"chapter {chapter}: he carries {string.Join(' ', carried)}");
        // The data in use is compared with the data for the level stored in the session, so an
        // improvement that was bought but not applied shows up.
        foreach (string code in carried)
            if (Catalogue.GetArmoryLevelData(code) != Catalogue.GetArmoryLevelData(code, Session.armoryData.GetArmoryLevel(code)))
                Complain($"chapter {chapter}: {code} is not as good as he has made it");
    }

    private void CheckRecord(int chapter, bool isHard, ChapterRow row)
    {
        // A missing record gives an empty grade and is reported like a missing grade.
        LevelModel? record = ChapterRow.Level(chapter);
        row.Grade = (isHard ? record?.hardLevelRating : record?.levelRating) ?? "";
        if (row.Grade.Length == 0)
            Complain($"chapter {chapter} is won and has no grade");
        if (!isHard && record is { hardLevelRating.Length: > 0 })
            Complain($"chapter {chapter} has a grade for hard, which he has not played");
        // A next chapter without an entry counts as locked too.
        if (ChapterRow.Level(chapter + 1) is not { levelUnlocked: true })
            Complain($"chapter {chapter} is won, and the next one stays locked");
    }

    private void TellAwards()
    {
        menu.Press("awards");
        game.Wait(0.5f);
        foreach (QuestModal quest in Session.questsList)
            Console.WriteLine($"{quest.questDescription} {quest.currentCount}/{quest.totalCount}");
    }

    private void Listen(string line)
    {
        if (!Watch.IsNews(line))
            Complain(line);
    }

    private void Complain(string what)
    {
        faults.Add(what);
        Console.WriteLine(FormattableString.Invariant($"WRONG after {Now:0} s: {what}"));
    }
}
