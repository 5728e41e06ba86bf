using client.data;
using commdef;
using dbc;
using key = dbc.key;

public static partial class DBC
{
    [Table(DBCFiles.KEEP_TEMPLATE, key.KEEP_TEMPLATE.ID)]
    public static Dictionary<int, KeepTemplate> siegeKeeps = [];
    [Table(DBCFiles.PRESET_TEMPLATE, key.PRESET_TEMPLATE.NUMBER)]
    public static Dictionary<int, PresetTemplate> siegePresets = [];
    [Table(DBCFiles.SIEGE_TIER, key.SIEGE_TIER.TIER)]
    public static Dictionary<TIER, SiegeTier> siegeTiers = [];
    [Table(DBCFiles.SIEGE_REWARD, key.SIEGE_REWARD.TIER)]
    public static Dictionary<TIER, SiegeReward> siegeRewards = [];
    [Table(DBCFiles.KEEP_LINK, key.KEEP_LINK.ID)]
    public static Dictionary<int, KeepLink> siegeLinks = [];
    [Table(DBCFiles.SIEGE_NOTIFY, key.SIEGE_NOTIFY.TYPE)]
    public static Dictionary<pb_chat.SIEGE_EVENT, List<SiegeNotifyText>> siegeNotifies = [];
    [Table(DBCFiles.GUILD_CHEST, key.GUILD_CHEST.ID)]
    public static Dictionary<int, GuildChest> guildChests = [];
    [Table(DBCFiles.ARENA_ENEMY, key.ARENA_ENEMY.ID)]
    public static Dictionary<int, ArenaEnemy> arenaEnemies = [];
    [Table(DBCFiles.ARENA_NPC, key.ARENA_NPC.ID)]
    public static Dictionary<int, ArenaNpc> arenaNpcs = [];
    [Table(DBCFiles.ARENA_TIER, key.ARENA_TIER.TIER)]
    public static Dictionary<TIER, ArenaTier> arenaTiers = [];
    [Table(DBCFiles.GLORY_GOODS, key.GLORY_GOODS.ID)]
    public static Dictionary<int, GloryGoods> gloryGoods = [];
    [Table(DBCFiles.GLORY_TECH, key.GLORY_TECH.ID)]
    public static Dictionary<int, TechTemplate> gloryTeches = [];
    [Table(DBCFiles.TECH_EFFECT_GLORY, key.TECH_EFFECT_GLORY.ID, key.TECH_EFFECT_GLORY.LEVEL)]
    public static Dictionary<int, Dictionary<int, TechEffect>> techLevelGlory = [];
    [Table(DBCFiles.TECH_EFFECT_GUILD, key.TECH_EFFECT_GUILD.ID, key.TECH_EFFECT_GUILD.LEVEL)]
    public static Dictionary<int, Dictionary<int, TechEffect>> techLevelGuild = [];
    [Table(DBCFiles.RTA_GOODS, key.RTA_GOODS.ID)]
    public static Dictionary<int, RtaGoods> rtaGoods = [];
    [Table(DBCFiles.GUILD_CONSTANTS)]
    public static GuildConstants guildConstants = new();
    [Table(DBCFiles.GUILD_GOODS, key.GUILD_GOODS.ID)]
    public static Dictionary<int, GuildGoods> guildGoods = [];
    [Table(DBCFiles.GUILD_TECH, key.GUILD_TECH.ID)]
    public static Dictionary<int, TechTemplate> guildTeches = [];
    [Table(DBCFiles.GUILD_QUEST_TEMPLATE, key.GUILD_QUEST_TEMPLATE.ID)]
    public static Dictionary<int, GuildQuestTemplate> guildQuests = [];
    [Table(DBCFiles.GUILD_QUEST_GROUP, key.GUILD_QUEST_GROUP.ID)]
    public static Dictionary<int, GuildQuestGroup> guildQuestGroups = [];
    [Table(DBCFiles.GUILD_QUEST_PROGRESS)]
    public static GuildQuestProgress[] guildQuestProgresses = [];
    [Table(DBCFiles.GUILDBOSS_TEMPLATE, key.GUILDBOSS_TEMPLATE.ID)]
    public static Dictionary<int, GuildbossTemplate> guildbosses = [];
    [Table(DBCFiles.GWAR_CONSTANTS)]
    public static GwarConstants gwarConstants = new();
    [Table(DBCFiles.GWAR_TIER, key.GWAR_TIER.TIER)]
    public static Dictionary<TIER, GwarTier> gwarTiers = [];
    [Table(DBCFiles.GWAR_NPC, key.GWAR_NPC.ID)]
    public static Dictionary<int, GwarNpc> gwarNpcs = [];
    [Table(DBCFiles.GWAR_ENEMY, key.GWAR_ENEMY.ID)]
    public static Dictionary<int, GwarEnemy> gwarEnemies = [];
    [Table(DBCFiles.RTA_TIER, key.RTA_TIER.TIER)]
    public static Dictionary<TIER, RtaTier> rtaTiers = [];
    [Table(DBCFiles.RTA_THEME, key.RTA_THEME.THEME)]
    public static Dictionary<RTA_SEASON_THEME, RtaTheme> rtaThemes = [];
    [Table(DBCFiles.AIARENA_REWARD, key.AIARENA_REWARD.NUMBER)]
    public static Dictionary<int, AiarenaReward> aiarenaRewards = [];
    [Table(DBCFiles.AIARENA_CONDITION, key.AIARENA_CONDITION.CONDITION)]
    public static Dictionary<AIARENA_CONDITION, AiarenaCondition> aiarenaConditions = [];
    [Table(DBCFiles.AIARENA_TIER, key.AIARENA_TIER.TIER)]
    public static Dictionary<TIER, AiarenaTier> aiaTiers = [];
    [Table(DBCFiles.RESIDENT, key.RESIDENT.ID)]
    public static Dictionary<int, Resident> residents = [];
    [Table(DBCFiles.RESIDENT_GUILD, key.RESIDENT_GUILD.ID)]
    public static Dictionary<int, ResidentGuild> residentGuilds = [];
    [Table(DBCFiles.ARENA_CONSTANTS)]
    public static ArenaConstants arenaConstants = new();
    [Table(DBCFiles.RTA_CONSTANTS)]
    public static RtaConstants rtaConstants = new();
    [Table(DBCFiles.RTA_SEASON_CONSTANTS)]
    public static RtaSeasonConstants rtaSeasonConstants = new();
    [Table(DBCFiles.RTA_BATTLE_CONSTANTS)]
    public static RtaBattleConstants rtaBattleConstants = new();
    [Table(DBCFiles.GUILDBOSS_CONSTANTS)]
    public static GuildbossConstants guildbossConstants = new();
    [Table(DBCFiles.SIEGE_CONSTANTS)]
    public static SiegeConstants siegeConstants = new();
    [Table(DBCFiles.AIARENA_CONSTANTS)]
    public static AiarenaConstants aiarenaConstants = new();

    public static int guildQuestPointMax;
    /// <summary>The largest ranks that are shown as a number; worse ones are shown as a percentage.</summary>
    public static int pctRankArena, pctRankRta, pctRankGwar, pctRankSiege;

    static void _setSiegeKeepPreset()
    {
        foreach (var keep in siegeKeeps.Values)
            keep.preset = find(siegePresets, keep.number, DBCFiles.KEEP_TEMPLATE, keep.id);
    }

    static void _sortSiegeNotify()
    {
        foreach (var texts in siegeNotifies.Values)
            texts.Sort(SiegeNotifyText.sort);
    }

    static void _setGuildTeches()
    {
        foreach (var tech in guildTeches.Values)
            tech.isGuild = true;
    }

    static void _createSiegeRewardList()
    {
        foreach (var (tier, row) in siegeTiers)
        {
            var reward = find(siegeRewards, tier, DBCFiles.SIEGE_TIER, (int)tier);
            row.rewards =
            [
                new() { number = 1, diamond = reward.championDiamond, guildpoint = reward.championGuildpoint },
                new() { number = 2, diamond = reward.secondDiamond, guildpoint = reward.secondGuildpoint },
                new() { number = 3, diamond = reward.thirdDiamond, guildpoint = reward.thirdGuildpoint }
            ];
        }
    }

    static void _checkTierMaxPctRank()
    {
        pctRankArena = lastBound(arenaTiers.Values.Select(tier => tier.rankLowerBound));
        pctRankRta = lastBound(rtaTiers.Values.Select(tier => tier.rankLowerBound));
        pctRankGwar = lastBound(gwarTiers.Values.Select(tier => tier.rank));
        pctRankSiege = lastBound(siegeTiers.Values.Select(tier => tier.rank));

        static int lastBound(IEnumerable<int> bounds) => bounds.TakeWhile(bound => bound != 0).LastOrDefault();
    }
}
