/*
 * Lists what a guild offers, beginning with joining one, which the later entries build on. Team
 * sizes differ from the usual four, so most entries call choose with their own count. The replay
 * of the guild boss needs no team: it hands surrender another start button.
 */
namespace tour;

/// <summary>The house of a guild, and where its members go together.</summary>
static partial class Places
{
    static readonly Place[] guild =
    [
        new("street of guilds", "guildBtn tabArea/list/0", static me =>
        {
            me.press("recommendList/0/joinBtn");
            // Being a member or having asked is enough here. If it was only a request, the second
            // guild is tried, and that one has to take him in.
            me.reach("an answer", static () => Runtime.guild.inGuild || Runtime.guild.requestingGuilds.Count > 0);
            // Some want to know first who comes.
            if (!Runtime.guild.inGuild) me.change(static () => Runtime.guild.inGuild, "recommendList/1/joinBtn");
        }),
        new("guild errands", "guildBtn tabArea/list/2", static me => me.open(WINDOW_ID.GUILDQUESTRANK, "questRankBtn")),
        new("fleet guard", "mapBtn guildBtn list/0 placementBtn", static me =>
        {
            me.choose(6);
            me.change(static () => Runtime.gwar!.defenseCount, "completeBtn");
        }),
        new("guild war", "mapBtn guildBtn list/0 enemyContainer/barSlots attackBtn", static me =>
        {
            me.choose(6);
            me.fight();
        }),
        new("siege guard", hill + "placementBtn createBtn", static me =>
        {
            // Three touches, monsterList/0 to monsterList/2, unless a team is still standing
            // there.
            me.choose(3);
            me.change(static () => Runtime.siege!.myFormation.list.Count, "completeBtn");
        }),
        new("guild boss", "mapBtn guildBtn list/2 startBtn", static me =>
        {
            // More of them would hold out for very long.
            me.choose(2);
            me.fight();
        }),
        new("guild boss deeds", "mapBtn guildBtn list/2 infoBtn", static me => me.surrender(start: "summaryList/0/replayBtn")),
        new("songs of a guild", "shopBtn tabs/list/2", static me => me.change(static () => Runtime.tech.getGuildTechLevel(Runtime.user.id, 2), "goodsList/5 buyBtn yesBtn")),
    ];
}
