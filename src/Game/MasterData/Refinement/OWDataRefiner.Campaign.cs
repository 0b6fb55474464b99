namespace Velbrand;

public sealed partial class OWDataRefiner
{
    private const int CheckpointRetries = 5;

    /// <summary>The levels that every build brings along: the player's own base and a raid.</summary>
    public void CreateEpisodeFromGameInfo(GameInfoNode builtIn, OWDataHolder holder)
    {
        foreach (GameInfoNode entity in builtIn.List("AllEpisods"))
        {
            var episode = new EpisodeModel
            {
                categoryCode = entity.Text("categoryCode"),
                objectCode = entity.Text("objectCode"),
                objectDescription = entity.Text("objectDescription"),
                objectName = entity.Text("objectName"),
            };
            foreach (GameInfoNode level in entity.List("AllLevels").Where(level => level.Text("objectCode") is "BaseBuilder" or "PVP"))
            {
                episode.AllLevels.Add(new LevelModel
                {
                    categoryCode = level.Text("categoryCode"),
                    objectCode = level.Text("objectCode"),
                    objectName = level.Text("objectName"),
                    objectDescription = level.Text("objectDescription"),
                    region = level.Text("region"),
                    difficultyType = level.Text("difficultyType"),
                    prefabName = level.Text("prefabName"),
                    episodeName = level.Has("episodename") ? level.Text("episodename") : "",
                    AllObjectives = Objectives(level, "AllObjectives"),
                });
            }
            holder.AddLocalEpisodes(episode);
        }
    }

    /// <summary>The campaign. A document without it leaves only the built-in levels.</summary>
    public void CreateEpisodeFromServerInfo(GameInfoNode info, OWDataHolder holder)
    {
        if (GetEntityInfoWithCategoryCode(info, Constants.CampaignLevelsCategory) is null)
            return;
        var episode = new EpisodeModel
        {
            categoryCode = "E1",
            objectCode = "E1",
            objectDescription = "EPISODE-1",
            objectName = "EPISODE-1",
            AllLevels = [.. Entities(info, Constants.CampaignLevelsCategory).Select(CampaignLevel)],
        };
        holder.AddEpisode(episode);
    }

    /// <summary>A server that is older than the game does not list its new chapters: their values come from the game.</summary>
    private static void AddNewChapters(GameInfoNode info, OWDataHolder holder)
    {
        if (holder.episodes is not [var campaign, ..] || OWDataHolder.LoadDataFromResources()?.episodes is not [var delivered, ..])
            return;
        // Those that are listed but switched off stay away.
        var listed = AllEntities(info, Constants.CampaignLevelsCategory).Select(static level => "L" + level.Text("levelnumber")).ToHashSet();
        campaign.AllLevels.AddRange(delivered.AllLevels.Where(level => !listed.Contains(level.objectCode)));
    }

    private static LevelModel CampaignLevel(GameInfoNode entity) => new()
    {
        categoryCode = entity.Text("categoryCode"),
        objectCode = "L" + entity.Text("levelnumber"),
        objectName = entity.Text("missionname"),
        objectDescription = entity.Text("objectdescription"),
        region = "None",
        difficultyType = entity.Text("difficultytype"),
        prefabName = entity.Text("prefabname"),
        levelCheckPointRetryCount = CheckpointRetries,
        recomedWeapons = entity.Has("recomdweapons")
            ? [.. entity.Pairs("recomdweapons", ';').Select(pair => new RecomedWeapons { weaponCode = pair.Code, weaponLevelNo = pair.Number })]
            : null,
        episodeName = entity.Has("episodename") ? entity.Text("episodename") : "",
        levelStealthKillCount = entity.Has("stealthkill") ? entity.Int("stealthkill") : 0,
        easyOptimalTime = entity.Has("optimaltimenormal") ? entity.IntOrZero("optimaltimenormal") : 0,
        hardOptimalTime = entity.Has("optimaltimehar") ? entity.IntOrZero("optimaltimehar") : 0,
        AllObjectives = Objectives(entity, "objectivesinfo"),
        starRewards = [.. entity.List("rewardInfo").Select(reward => new CampaignLevelReward
        {
            requiredStars = reward.Int("stars"),
            intelReward = reward.Text("Intel"),
            badgesReward = reward.Text("Badge"),
            xpReward = reward.Text("XPGained"),
            bluePrintStr = reward.Text("BluePrint"),
        })],
    };

    private static Objective[] Objectives(GameInfoNode level, string key) => [.. level.List(key).Select(values => new Objective
    {
        name = values.Text("name"),
        description = values.Text("description"),
        objectiveType = values.Member("objectiveType", ObjectiveType.kNone),
        totalCount = values.Int("totalCount") is var count and not 0 ? count : 1,
    })];

    public void CreateQuestsFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        foreach (GameInfoNode entity in Entities(info, Constants.QUESTS_CATEGORY))
        {
            holder.AddQuestInfo(new QuestModal
            {
                questType = entity.Int("questtype"),
                questCode = entity.Text("code"),
                questName = entity.Text("label"),
                questDescription = entity.Text("questdescription"),
                orderKey = entity.Int("orderkey"),
                totalCount = entity.Int("totalcount"),
                reward = new Cost
                {
                    intel = entity.Int("rewardintel"),
                    badges = entity.Int("rewardbadges"),
                    points = entity.Int("rewardpoints"),
                },
            });
        }
    }

    /// <summary>The player's account levels, with the weapons they unlock.</summary>
    public void CreateLevelsFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        int number = 0;
        foreach (GameInfoNode entity in info.List("levels"))
        {
            number++;
            var level = new OWLevelsInfo
            {
                lable = entity.Text("label"),
                points = entity.Int("points"),
                energytime = entity.Int("energyTime"),
                energySlots = entity.Int("energySlots"),
            };
            if (entity.ObjectOrNone("income") is { } income)
                level.income = new Cost { intel = income.Int("intel"), badges = income.Int("badges") };
            if (entity.Has("entities"))
            {
                foreach (GameInfoNode reward in entity.List("entities"))
                {
                    if (!reward.Has("catCode") || reward.Quoted("code").Length == 0)
                        continue;
                    level.rewardWeaponCode = reward.Text("code");
                    holder.UpdateArmoryAvailableLevel(level.rewardWeaponCode, number);
                }
            }
            holder.AddLevelInfo(level);
        }
    }

    public void CreateCollectiblesFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        if (AllEntities(info, Constants.COLLECTIBLES_CATEGORY) is not [var entity, ..])
            throw new FormatException($"GameInfo: the group \"{Constants.COLLECTIBLES_CATEGORY}\" needs an entity");
        int number = 0;
        foreach (GameInfoNode collection in entity.List("collectablesdetails"))
        {
            number++;
            holder.AddCollectionInfo(new CollectibleCategoryModal
            {
                collectibleName = collection.Text("collectableCategory"),
                collectibleCatCode = $"CC{number}",
                reward = collection.Int("intelReward"),
                collectebles = [.. collection.Pairs("collectableObjects", ',').Select((pair, i) => new CollectibleObjectModal
                {
                    collectibleCode = pair.Code,
                    collectibleName = $"Collectible{i + 1}",
                    collectCount = pair.Number,
                })],
            });
        }
    }
}
