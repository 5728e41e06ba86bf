using commdef;
using runtime.common;
using runtime.guild;

/// <summary>What the guild says of itself, and how it did last week.</summary>
public partial class WindowGuild
{
    [Part] Text guildNameLabel, guildIntroLabel, gwarScoreLabel, gwarRankLabel, gwarResultLabel, siegeScoreLabel, siegeRankLabel, siegePlaceLabel, siegeResourceLabel;
    [Part] TextInput noticeInput;
    [Part] Image bannerImage;
    [Part] DataListVirtual tierList, gwarContributeList, siegeContributeList, gbossList, gbossContributeList;
    [Part] VerticalGroup infoVGroup;
    [Part] Box gwarEmptyObj, siegeEmptyObj, gbossEmptyObj, noticeObj;

    void prepareProfile()
    {
        // What members write is no markup.
        guildIntroLabel.markup = false;
        noticeInput.limit = DBC.guildConstants.noticeLength;
        noticeInput.ended += endNoticeEdit;
    }

    public void refreshProfile()
    {
        if (guild.profile is not { } profile) return;
        guildNameLabel.text = profile.name;
        guildIntroLabel.text = profile.introduction;
        bannerImage.sprite = GuildColours.banner(profile.id);
        if (!noticeInput.focused) noticeInput.text = profile.notice;
        showTiers(profile);
        showWar();
        showSiege();
        showBosses();
        showNotice();
    }

    /// <summary>For most members it is a board to read, and there is none while nothing stands on it.</summary>
    void showNotice()
    {
        bool mayWrite = me is { official: not GUILD_OFFICIAL.GO_NONE };
        (noticeInput.node.get<Fader>() ?? noticeInput.node.add<Fader>()).input = mayWrite;
        noticeInput.node.get<engine.Frame>()!.part = mayWrite ? 1 : 0;
        noticeInput.hint.text = mayWrite ? DBC.text.enter_guild_notice : "";
        noticeObj.active = mayWrite || guild.profile is { notice: not "" };
        // It may never have had a place.
        infoVGroup.node.get<Stack>()!.layoutNow();
        infoVGroup.layout();
    }

    void showTiers(GuildProfile profile) => fill(tierList, new TierData[]
    {
        new() { type = TIER_TYPE.GUILD_WAR, tier = profile.gwarTier }, new() { type = TIER_TYPE.GUILD_SIEGE, tier = profile.siegeTier },
        new() { type = TIER_TYPE.GUILD_QUEST, point = Runtime.gquest?.point ?? 0 }
    });

    static void fill(DataListVirtual list, IReadOnlyList<object?> rows)
    {
        list.fill(rows);
    }

    static void fill(DataListVirtual list, Box empty, IReadOnlyList<MemberContri>? members)
    {
        empty.active = members is not { Count: > 0 };
        fill(list, members ?? []);
    }

    /// <summary>Far behind nobody counts places any more, only how many are better. Who has not fought has no place.</summary>
    static string rank(int rank, float share, int counted) => rank < 1 ? "" : rank < counted ? strutil.param(DBC.text.pvp_history_rank, rank)
        : strutil.param(DBC.text.pvp_history_share, strutil.percentize(share, true, false));

    void showWar()
    {
        if (Runtime.gwar is not { } war) return;
        var season = war.prev;
        gwarScoreLabel.text = strutil.param(DBC.text.pvp_history_score, season.score);
        gwarRankLabel.text = rank(season.rank, season.rankPct, DBC.pctRankGwar);
        gwarResultLabel.text = season.draw != 0 ? strutil.format(DBC.text.n_win_n_lose_n_draw, season.win, season.lose, season.draw)
            : strutil.format(DBC.text.n_win_n_lose, season.win, season.lose);
        fill(gwarContributeList, gwarEmptyObj, war.last?.contris);
    }

    void showSiege()
    {
        if (Runtime.siege is not { } siege) return;
        var season = siege.history;
        // New guilds have a score and a rank too, but not from any siege.
        (siegeScoreLabel.text, siegeRankLabel.text, siegePlaceLabel.text, siegeResourceLabel.text) = siege.last is not { } last ? ("", "", "", "")
            : (strutil.param(DBC.text.pvp_history_score, season.score), rank(season.rank, season.rankPct, DBC.pctRankSiege),
                UserHelper.getPlace(last.place) is { Length: > 0 } place ? strutil.param(DBC.text.pvp_history_place, place) : "",
                strutil.param(DBC.text.pvp_history_resource, strutil.grouped(last.resource)));
        fill(siegeContributeList, siegeEmptyObj, siege.last?.contris);
    }

    void showBosses()
    {
        if (Runtime.gboss is not { } bosses) return;
        fill(gbossList, bosses.last == null ? [.. DBC.guildbosses.Values] : bosses.last.records);
        fill(gbossContributeList, gbossEmptyObj, bosses.last?.contris);
    }

    /// <summary>What stands on the board at the door.</summary>
    public void endNoticeEdit(string text)
    {
        if (text != guild.profile?.notice) sys.dispatch(GuildEvent.EIDT_NOTICE, text);
    }
}
