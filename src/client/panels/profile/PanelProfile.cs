using pb_user;
using runtime.profile;
using runtime.quest;

/// <summary>What a player shows to others: the monster at the front, trophies, and how far every place has been cleared.</summary>
public sealed class PanelProfile : PanelBase
{
    /// <summary>On the own profile empty places invite to fill them.</summary>
    const int ownTrophyPlaces = 8;

    [Part] MonslotRecord repSlot;
    [Part] Text playerLevelLabel, playerNameLabel, guildLabel, createTimeLabel, playTimeLabel, towerNormalLabel, towerHardLabel;
    [Part] Box trophyTitle;
    [Part] Button trophyEditBtn, defenseBtn, duelBtn;
    [Part] DataListVirtual trophyList, dungeonList, attrgeonList, religeonList, riftList, raidList, gbossList;
    [Part] ScrollView scrollRect;

    UserBrief? _user;

    protected override void onAwake()
    {
        base.onAwake();
        trophyEditBtn.onClick = showTrophyEdit;
        (defenseBtn.onClick, duelBtn.onClick) = (queryArenaDefense, inviteToDuel);
        trophyList.onItemClick = showTrophyItem;
    }

    public void resetScroll() => scrollRect.position = Vector2.One;

    void showTrophyEdit()
    {
        if (_user != null) View.open(WINDOW_ID.TROPHY, _user.trophies);
    }

    /// <summary>Only the own profile has empty places.</summary>
    void showTrophyItem(object? trophy)
    {
        if (trophy != null) View.open(WINDOW_ID.ITEMHELP, trophy);
        else if (trophyEditBtn.node.active) showTrophyEdit();
        else View.prompt(DBC.text.no_record);
    }

    void queryArenaDefense()
    {
        if (_user != null) View.open(WINDOW_ID.DEFTEST, _user.id);
    }

    void inviteToDuel()
    {
        if (_user != null) sys.dispatch(RTAEvent.FRIENDLY_REQUEST, _user.id);
    }

    public void updateProfile(UserBrief brief)
    {
        _user = brief;
        defenseBtn.node.active = duelBtn.node.active = brief.id != Runtime.user.id;
        repSlot.data = brief.repMonster;
        repSlot.refresh();
        (playerNameLabel.text, playerLevelLabel.text) = (brief.name, strutil.param(DBC.text.lv_n, brief.level));
        guildLabel.text = brief.guildId < 1 ? DBC.text.none : brief.guildName;
        (createTimeLabel.text, playTimeLabel.text) = (timeutil.datefmt(brief.createDate, false, true, ' '), timeutil.D_H_M(brief.playTime));
        (towerNormalLabel.text, towerHardLabel.text) =
            (strutil.format(DBC.text.floor_n_passed, brief.towerNormal), strutil.format(DBC.text.floor_n_passed, brief.towerHard));
        showTrophies(brief);
        showRecords(brief);
    }

    void showTrophies(UserBrief brief)
    {
        bool isOwn = brief.id == Runtime.user.id;
        var shown = new List<TrophyVO?>(brief.trophies);
        while (isOwn && shown.Count < ownTrophyPlaces) shown.Add(null);
        trophyTitle.active = trophyList.node.active = shown.Count > 0;
        trophyEditBtn.node.active = isOwn && Runtime.quest?.trophies.Count > 0;
        fill(trophyList, shown);
    }

    /// <summary>Every place has its row, also those where the player has never been.</summary>
    void showRecords(UserBrief brief)
    {
        show(dungeonList, DBC.dungeons.Keys.Order(), brief.dungeon, static one => one.Type, static type => DungeonProgress.CreateBuilder().SetType(type).Build());
        show(attrgeonList, DBC.attrgeons.Keys.Order(), brief.attrgeon, static one => one.School,
            static school => AttrgeonProgress.CreateBuilder().SetSchool(school).Build());
        show(religeonList, DBC.religeons.Keys, brief.religeon, static one => one.Id, static id => ReligeonProgress.CreateBuilder().SetId(id).Build());
        show(riftList, DBC.rifts.Keys, brief.rift, static one => one.BossTemplate, static id => RiftProgress.CreateBuilder().SetBossTemplate(id).SetDamage(0).Build());
        show(raidList, DBC.raids.Keys.Order(), brief.raid, static one => one.School, static school => RaidProgress.CreateBuilder().SetSchool(school).Build());
        show(gbossList, DBC.guildbosses.Keys, brief.guildboss, static one => one.BossTemplate,
            static id => GuildbossProgress.CreateBuilder().SetBossTemplate(id).Build());
    }

    static void show<TPlace, TRecord>(DataListVirtual list, IEnumerable<TPlace> places, TRecord[] records, Func<TRecord, TPlace> placeOf,
        Func<TPlace, TRecord> untouched) where TPlace : notnull
    {
        var known = new Dictionary<TPlace, TRecord>();
        foreach (var record in records) known[placeOf(record)] = record;
        fill(list, [.. places.Select(place => known.TryGetValue(place, out var record) ? record : untouched(place))]);
    }

    static void fill<T>(DataListVirtual list, List<T> rows)
    {
        list.fill([.. rows.Cast<object?>()]);
    }
}
