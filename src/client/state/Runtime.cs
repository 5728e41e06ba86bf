/// <summary>
/// What the client knows, one record for each feature. The feature's service sets its record when the server tells the
/// first state, and again after the next login; until then it is empty. Everyone else only reads.
/// The server runs in the same program, but on a thread of its own and for many players: it never looks in here.
/// </summary>
public static class Runtime
{
    /// <summary>From the end of a login to the next start.</summary>
    public static bool dataInited;

    public static runtime.console.Data console;
    public static runtime.startup.Data startup;
    public static runtime.login.Data login;
    public static runtime.battle.Data battle;
    /// <summary>Only in battles that are measured.</summary>
    public static runtime.recount.Data? recount;
    public static runtime.time.Data time;
    public static runtime.user.User user;
    public static runtime.user.Addiction addiction;
    public static runtime.monster.Data monster;
    public static runtime.rune.Data rune;
    public static runtime.stone.Data stone;
    public static runtime.relic.Data relic;
    public static runtime.loot.Data loot;
    public static runtime.summon.Data summon;
    public static runtime.aid.Data aid;
    public static runtime.craft.Data craft;
    public static runtime.tech.Data tech;
    public static runtime.shop.Data shop;
    public static runtime.payment.Data payment;
    public static runtime.reward.Data reward;
    public static runtime.welfare.Data welfare;
    public static runtime.mail.Data mail;
    public static runtime.notice.Data notice;
    public static runtime.maintain.Data maintain;
    public static runtime.newbie.Data newbie;
    public static runtime.profile.Data profile;
    public static runtime.scenario.Data scenario;
    public static runtime.rift.Data rift;
    public static runtime.raid.Data raid;
    public static runtime.dungeon.Data dungeon;
    public static runtime.attrgeon.Data attrgeon;
    public static runtime.religeon.Data religeon;
    public static runtime.tower.Data tower;
    /// <summary>Battles that follow each other by themselves.</summary>
    public static runtime.continuous.Data continuous;

    /// <summary>These belong to the guild: they go when the player leaves it.</summary>
    public static runtime.gwar.Data? gwar;
    public static runtime.siege.Data? siege;
    public static runtime.guildboss.Data? gboss;
    public static runtime.guildquest.Data? gquest;

    public static runtime.guild.Data guild;
    public static runtime.chat.Data chat;
    public static runtime.social.Data social;
    public static runtime.quest.Data quest;
    public static runtime.arena.Data arena;
    public static runtime.aiarena.Data aiarena;
    public static runtime.rta.Data rta;
    public static runtime.rtawatch.Data rtawatch;
    public static runtime.rtalobby.Data rtalobby;
    public static runtime.train.Data train;
    public static runtime.walkthrough.Data walkthrough;
    public static runtime.festival.Data festival;
    public static runtime.flashevent.Data flashevent;
    public static runtime.loopevent.Data loopevent;
    /// <summary>The last one, while there is still something to claim.</summary>
    public static runtime.loopevent.ExpiredData? loopevent_expired;

    public static bool rtaInitialized => rta != null && rtawatch != null && rtalobby != null;
    public static bool siegeInWar => siege is { inWar: true };

    /// <summary>The entrance server has named the game server to go to.</summary>
    public static bool hasServerInfo() => login?.serverInfo != null;
}
