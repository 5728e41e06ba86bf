/*
 * Fills the player's social data with invented people and opens the windows that show them.
 * prepare() builds friends, pupils, a mentor, requests and trophies in Runtime.social and
 * Runtime.quest, and the public methods then open one window each, some after adding guild, chat
 * or block data. Changes to the data come before open(), so that the window finds them. What needs
 * a standing window, such as turning a tab, waits for 0.4 seconds.
 */
using commdef;
using pb_social;
using runtime.chat;
using runtime.user;

namespace samples;

/// <summary>People whom the player knows, and what he can do with them.</summary>
sealed class FriendSamples : Samples
{
    protected internal override void prepare()
    {
        // Replaced first, because everything below is added to this object.
        Runtime.social = new() { giftCooldown = new(0) };
        // Monsters a player can get, used as portraits. The list must not be empty, since its
        // length is a divisor below.
        int[] figures = [.. DBC.monsters.Values.Where(static row => row.canObtain).Select(static row => row.id)];
        (string name, int level, bool isHere, BATTLE_TYPE battle)[] people =
        [
            ("Maren", 41, true, BATTLE_TYPE.BTL_ARENA_CHALLENGE), ("Tobrik", 47, true, default), ("小雨", 50, true, default),
            ("مايا", 38, true, BATTLE_TYPE.BTL_DUNGEON), ("Fennimore", 50, true, default),
            ("Karsten", 22, true, default), ("Wolfeschlegelsteinhausen", 45, false, default), ("Lichena", 50, false, default), ("Biscott", 50, false, default),
            ("Cloudry", 49, false, default),
        ];
        // The ten people get the ids 2 to 11, clear of the requests at 20 to 22.
        foreach (var (i, (name, level, isHere, battle)) in people.Index())
        {
            // Logins go back one hour per place in the list: one hour for Maren, ten for Cloudry.
            // Portraits are taken in steps of three and start again at the end of the list. Level
            // 50 alone gets a time for reaching the top.
            var info = PlayerInfo.CreateBuilder().SetUserId(i + 2).SetName(name).SetLevel(level).SetIsOnline(isHere)
                .SetLoginTime(Runtime.time.utc - 3600 * (i + 1)).SetRepMonsterId(figures[i * 3 % figures.Length])
                .SetMaxLevelUtc(level == 50 ? 1 : 0).SetTrophy(pb_common.TrophyList.CreateBuilder().AddId(1).AddId(5).AddId(7)).Build();
            Runtime.social.friends[i + 2] = new(info, SOCIAL_TYPE.FRIEND) { curBattle = battle };
            // The same info serves twice: the two people below level 40, at 38 and 22, are friends
            // and pupils.
            if (level < 40) Runtime.social.mentees[i + 2] = new(info, SOCIAL_TYPE.MENTEE);
            if (name == "Lichena") Runtime.social.mentor = new(info, SOCIAL_TYPE.MENTOR);
        }
        Runtime.social.mentorEnergies.Add(7);
        Runtime.social.friendRequests[20] = new(brief(20, "Ovie", 33), SOCIAL_REQUEST.FRIEND_REQUEST);
        Runtime.social.menteeRequests[21] = new(brief(21, "Pip", 4), SOCIAL_REQUEST.MENTEE_REQUEST);
        Runtime.social.friendProposals[22] = new(brief(22, "Isolde", 38), SOCIAL_REQUEST.FRIEND_PROPOSAL);
        // Odd ids have a progress of 1, even ones of 0.
        foreach (var row in DBC.socialQuests.Values) Runtime.social.quests[row.id] = new(row) { curValue = row.id % 2 };
        Runtime.quest = new(pb_quest.S_INIT.DefaultInstance);
        // Gives the player every trophy in the table. trophy() shows the first three, and
        // newtrophy() needs the one with id 5.
        foreach (int id in DBC.trophies.Keys) Runtime.quest.addTrophy(id, Runtime.time.utc, false);
    }

    static PlayerBrief brief(long id, string name, int level) =>
        PlayerBrief.CreateBuilder().SetId(id).SetName(name).SetLevel(level).SetLoginTime(Runtime.time.utc - 500).SetRequestTime(Runtime.time.utc - 4000).Build();

    /// <summary>
    /// Raises the player to the top level. Call it before the window is opened, as its callers do,
    /// so that the window is built for that level.
    /// </summary>
    static void master() => Runtime.user.level = DBC.userMaxLevel;

    public void social() => open(WINDOW_ID.SOCIAL);
    public void socialMentor() => turn(2);
    public void socialRequests() => turn(3);

    public void socialPupils()
    {
        master();
        turn(1);
    }

    public void socialTasks()
    {
        master();
        turn(4);
    }

    /// <summary>
    /// Throws away what prepare() made, so the window meets empty lists.
    /// </summary>
    public void socialAlone()
    {
        Runtime.social = new();
        open(WINDOW_ID.SOCIAL);
    }

    /// <summary>
    /// The tab bar is looked up inside the callback, once the window has had time to open.
    /// </summary>
    static void turn(int tab)
    {
        open(WINDOW_ID.SOCIAL);
        later(0.4, () => part<AreaTab>(WINDOW_ID.SOCIAL).selectIndex = tab);
    }

    /// <summary>
    /// Id 99 belongs to nobody in prepare(), so in spite of the name this is not the friend with id
    /// 2.
    /// </summary>
    public void userinfo() => open(WINDOW_ID.USERINFO, new UserInfo { id = 99, name = "Maren" });
    public void trophy() => open(WINDOW_ID.TROPHY, Runtime.quest.trophies.Values.Take(3).ToList());
    public void newtrophy() => open(WINDOW_ID.NEWTROPHY, Runtime.quest.trophies[5]);

    /// <summary>
    /// The guild is made of the first five friends, with their own ids, so the same people turn up
    /// as friends and as members.
    /// </summary>
    public void selectplayer()
    {
        Runtime.guild.profile = new(pb_guild.GuildInfo.CreateBuilder().SetId(1).SetName("Silver Lanterns").Build());
        foreach (var friend in Runtime.social.friends.Values.Take(5))
            Runtime.guild.addMember(pb_guild.MemberInfo.CreateBuilder().SetUserId(friend.id).SetName(friend.name).SetLevel(friend.level)
                .SetIsOnline(friend.isOnline).SetRepMonsterId(friend.repMonsterId).Build());
        Runtime.chat.unreadDict[3] = 2;
        open(WINDOW_ID.SELECTPLAYER, SELECT_PLAYER_TYPE.CHAT);
    }

    public void sendRune()
    {
        master();
        open(WINDOW_ID.SEND_RUNE);
    }

    public void sendRuneChosen()
    {
        sendRune();
        // Reports a chosen rune by event, without a chooser being opened. The delay lets the
        // window open first.
        later(0.4, static () => sys.dispatch(RuneEvent.SELECT, EventSamples.rune(0)));
    }

    /// <summary>
    /// Results fall and times rise along the tables. Dungeons go 9, 7, 5 with 84,000, 105,300 and
    /// 126,600 ms, so progress stays above zero for up to five of them. The four schools go from 8
    /// down to 5. The portrait needs at least one monster in the bag.
    /// </summary>
    public void profile() => open(WINDOW_ID.PROFILE, new runtime.profile.UserBrief(pb_user.Profile.CreateBuilder().SetUserId(2).SetName("Maren").SetLevel(41)
        .SetRepMonster(Runtime.monster.bag[0].templateId).SetGuildId(1).SetGuildName("Silver Lanterns")
        .SetCreateDate(Runtime.time.utc - 9000000).SetPlayTime(400000).SetTowerNormalProgress(42).SetTowerHardProgress(8)
        .AddRangeTrophy(DBC.trophies.Keys.Take(4).Select(static id => pb_common.Trophy.CreateBuilder().SetId(id).Build()))
        .AddRangeDungeonProgress(DBC.dungeons.Keys.Select(static (type, i) =>
            pb_user.DungeonProgress.CreateBuilder().SetType(type).SetProgress(9 - 2 * i).SetClearMs(84_000 + 21_300 * i).Build()))
        .AddRangeAttrgeonProgress(DBC.attrgeons.Keys.Take(4).Select(static (school, i) =>
            pb_user.AttrgeonProgress.CreateBuilder().SetSchool(school).SetProgress(8 - i).SetClearMs(71_000 + 9_400 * i).Build())).Build()));

    /// <summary>
    /// prepare() sets no guild, so one is made here before the window opens.
    /// </summary>
    public void share()
    {
        Runtime.guild.profile = new(pb_guild.GuildInfo.CreateBuilder().SetId(1).SetName("Silver Lanterns").Build());
        open(WINDOW_ID.SHARE, ChatShareData.of(Runtime.monster.bag[0]));
    }

    public void shareMsg() => open(WINDOW_ID.SHARE_MSG, "Count me in. She lowers defence, you two finish the job.");
    public void report() => open(WINDOW_ID.REPORT, new Speaking(9, "Zed", "Sell me your account, I pay well!"));
    public void chatSetting() => open(WINDOW_ID.CHAT_SETTING);

    /// <summary>
    /// An entry is the name and a time with a bar between them, under the ids 90, 91 and 92. The
    /// times lie 25, 50 and 75 hours back, as 90,000 seconds are 25 hours.
    /// </summary>
    public void blocklist()
    {
        foreach (var (i, name) in ((string[])["Zed", "مايا", "Wolfeschlegelsteinhausenbergerdorff"]).Index())
            Setting.social.blockDict[90 + i] = $"{name}|{Runtime.time.utc - 90000 * (i + 1)}";
        open(WINDOW_ID.BLOCKLIST);
    }

    public void blockWord() => open(WINDOW_ID.BLOCK_WORD);
}
