/// <summary>The palette of the game. Its colours come from the theme; texts name the 32-bit ones in their markup.</summary>
public sealed partial class ColorConfig
{
    /// <summary>
    /// ConfigText.read finds a field by its name, so renaming one turns its line in the
    /// configuration into an error. A field without a line keeps four zero bytes, alpha included.
    /// </summary>
    public Color32 white, whiteTrans, grey, greyLight, greyBlue, darkgrey, black, red, blue, lightblue, deepblue, green, yellow, orange, purple,
        purpleLight, pink, golden, olive, grass, cyan, brown, lime, milk, darkgold;
    /// <summary>
    /// A Color keeps the value of the theme unrounded, while a Color32 is rounded to bytes: 0.5
    /// becomes 128. Fields of this type also stay out of strutil.colorDict.
    /// </summary>
    public Color emoji, dropdownDefault;
    public Color32 common, uncommon, rare, epic, legendary, radiant;
    public Color affix_normal, affix_prefix, affix_suffix, affix_negative;
    /// <summary>
    /// One line of the configuration fills a whole list, with spaces between the colours, and their
    /// order there gives the index.
    /// </summary>
    public List<Color> fontQualities = [], attrQualities = [], difficulties = [];
    public Color32 buff, debuff, spbuff, healing;
    public Color rank_D, rank_C, rank_B, rank_A, rank_S;
    public Color32 easy, normal, hard, priorityNever, priorityLow, priorityMid, priorityHigh;
    public List<Color32> runeLights = [];
    public Color32 stone, coin, token, exp, diamond, scroll, energy, battery, invitation, glory, glory_aia, guild_pts, gquest_pts, rta_pts,
        luckycharm, chatWorld, chatWorldNotify, chatWorldInput, chatGuild, chatGuildNotify, chatGuildInput, chatLive, chatLiveNotify, chatLiveInput,
        chatSiegeInput, chatHistory, chatTime, chatLobby, chatLobbyNotify, chatWhisper, chatWhisperInput;
    public Color chatSystemDefault, chatSystemError, chatSystemQuest, chatSystemReward;
    public Color32 chatTopEvent, chatTopGuild, chatTopRequest;
    public Color fontYellow, fontGreen, fontRed, fontBlue, fontConvert, fontFull, fontPurple;
    public Color32 water, fire, wood, light, dark;
    public Color32 waterFont, fireFont, woodFont, lightFont, darkFont, aloneFont;
    /// <summary>
    /// getTierColor gives ruby to the tiers above TIER_GOLD3 up to TIER_CRYSTAL3.
    /// </summary>
    public Color32 copper, silver, gold, ruby, legend;
    public Color32 rtaFriendly, rtaRanked, rtaPractise, rtaTournament;
    public List<Color> gquestColors = [];
    public List<Color> tinySchools = [];
    public Color32 siegeBlue, siegeRed, siegeYellow, positiveRate, negativeRate;
    public Color winColor, loseColor, bestColor, starNormal, starAwaken, supportNpc, supportInvite, supportGuild, supportFriend;
    /// <summary>
    /// The level given to getAutopick is the index into autopickLevels, from 0; outside the list it
    /// answers white.
    /// </summary>
    public List<Color> monsterTags = [], autopickLevels = [];
}
