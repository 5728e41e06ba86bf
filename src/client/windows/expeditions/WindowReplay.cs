/*
 * Shows one replay, handed over as initParam, which is either a SharedReplay or an RTAReplay.
 * onOpen sorts out which it is: showDuel handles the RTA kind, while showShared chooses by battle
 * type between two players side by side and a player at a place. Both paths first set the common
 * parts of the layout, then refine them and place the monsters. updateResult comes last and marks
 * the winner of a duel. Watching sends the replay on as an event and closes the window.
 */
using commdef;
using runtime.chat;
using runtime.rtawatch;

/// <summary>A battle that somebody has shared: where it was, who met whom, and a way to watch it.</summary>
public sealed partial class WindowReplay : WindowBase
{
    [Part] Text locationLabel, name1Label, name2Label, guild1Label, guild2Label, scoreTitle, scoreLabel;
    [Part] Image pvpBg, pveBg, centerImage;
    [Part] TierStar tier1Star, tier2Star;
    [Part] Node win1Label, win2Label, centerObj, vsObj;
    [Part] HorizontalGroup player1Group, player2Group;
    [Part] Button watchBtn;
    [Part] ToggleButton resultBtn;

    /// <summary>
    /// At most one of these two is set, since both come from casting the same initParam; the other
    /// is null.
    /// </summary>
    SharedReplay? _data;
    RTAReplay? _rta;

    protected override void onAwake()
    {
        base.onAwake();
        (watchBtn.onClick, resultBtn.onClick) = (onWatchClick, onResultClick);
    }

    protected override void onOpen()
    {
        (_data, _rta) = (initParam as SharedReplay, initParam as RTAReplay);
        // Winners are told for duels alone, so the toggle is hidden for shared replays.
        resultBtn.node.active = _rta != null;
        resultBtn.selected = Setting.user.previewResult;
        if (_rta != null) showDuel(_rta);
        else if (_data == null || !showShared(_data))
        {
            View.prompt(DBC.text.expedition_strange);
            // The close is put off rather than called from within onOpen, and the return skips
            // updateResult, as there is nothing to mark.
            delayCall(close);
            return;
        }
        updateResult();
    }

    protected override void onClose()
    {
        releaseSlots();
        // Writes the choice of the result toggle, which onResultClick only changes in
        // Setting.user.
        Setting.user.save();
    }

    /// <summary>False for a kind of battle that nobody can share.</summary>
    bool showShared(SharedReplay replay)
    {
        var misc = replay.misc;
        // The place kinds need misc for their ids and floors; without it their guards fail and
        // they end in default, as unknown kinds do.
        switch (replay.type)
        {
            case BATTLE_TYPE.BTL_ARENA_CHALLENGE or BATTLE_TYPE.BTL_AIARENA or BATTLE_TYPE.BTL_GUILDWAR or BATTLE_TYPE.BTL_SIEGE
                or BATTLE_TYPE.BTL_RTA_LADDER or BATTLE_TYPE.BTL_RTA_FRIENDLY or BATTLE_TYPE.BTL_RTA_PRACTISE:
                showSides(DBC.getDefname(DEFNAMES.BATTLE_TYPE, replay.type));
                bool isOfGuilds = replay.type is BATTLE_TYPE.BTL_GUILDWAR or BATTLE_TYPE.BTL_SIEGE;
                // In guild wars and sieges the guild takes the place of the tier star.
                showPlayer(replay.player1, isOfGuilds, name1Label, guild1Label, tier1Star);
                showPlayer(replay.player2, isOfGuilds, name2Label, guild2Label, tier2Star);
                // The three RTA kinds fall through to rtaPositions, which are the six places of a
                // raid.
                placeTeams(replay, replay.type switch { BATTLE_TYPE.BTL_SIEGE => siegePositions, BATTLE_TYPE.BTL_GUILDWAR => gwarPositions, BATTLE_TYPE.BTL_ARENA_CHALLENGE or BATTLE_TYPE.BTL_AIARENA => arenaPositions, _ => rtaPositions });
                return true;
            case BATTLE_TYPE.BTL_DUNGEON when misc != null:
                // Floors from heroicFloor upwards are called heroic instead of being numbered.
                string floor = misc.dungeonFloor < DBC.dungeonConstants.heroicFloor ? floorName(misc.dungeonFloor) : DBC.text.heroic;
                showPlace($"{DBC.dungeons[misc.dungeonType].name} {floor}", DBC.dungeons[misc.dungeonType].bossId, dungeonPositions);
                return true;
            case BATTLE_TYPE.BTL_ATTRGEON when misc != null:
                showPlace($"{DBC.attrgeons[misc.attrgeonSchool].name} {floorName(misc.attrgeonFloor)}", DBC.attrgeons[misc.attrgeonSchool].bossId, dungeonPositions);
                return true;
            case BATTLE_TYPE.BTL_RELIGEON when misc != null:
                showPlace($"{DBC.religeons[misc.religeonId].name} {floorName(misc.religeonFloor)}", DBC.religeons[misc.religeonId].bossId, dungeonPositions);
                return true;
            case BATTLE_TYPE.BTL_RIFT when misc != null:
                var boss = DBC.monsters[misc.riftBossId];
                // Must come before the score is set: showPlace writes the clear time there, and a
                // rift replaces it with the damage dealt.
                showPlace($"{boss.name} {DBC.getDefname(DEFNAMES.SCHOOL_TYPE, boss.school)}", boss.id, riftPositions);
                (scoreTitle.text, scoreLabel.text) = (DBC.text.damage, strutil.grouped(misc.riftDamage));
                return true;
            case BATTLE_TYPE.BTL_RAID when misc != null:
                var raid = DBC.raids[misc.raidBossSchool];
                // Boss 0 makes showPlace use the pvp background and place the player's two teams
                // against each other.
                showPlace(strutil.aside(raid.name, DBC.getDefname(DEFNAMES.DIFFICULTY, misc.raidDifficulty)), 0, raidPositions);
                // Comes after showPlace, which hides the centre.
                showCenter(Art.find(raid.icon));
                return true;
            default:
                return false;
        }
    }

    static string floorName(int floor) => strutil.param(DBC.text.n_floor, floor);

    void showDuel(RTAReplay duel)
    {
        showSides(DBC.getDefname(DEFNAMES.BATTLE_TYPE, BATTLE_TYPE.BTL_RTA_LADDER));
        // Comes after showSides, because that shows the versus sign and hides the centre, and here
        // the theme's icon takes its place.
        showCenter(Atlas.skill?.get(DBC.rtaThemes[duel.theme].icon));
        (name1Label.text, name2Label.text) = (duel.camp1.name, duel.camp2.name);
        tier1Star.setTier(duel.camp1.tier);
        tier2Star.setTier(duel.camp2.tier);
        guild1Label.node.active = false;
        guild2Label.node.active = false;
        tier1Star.node.active = true;
        tier2Star.node.active = true;
        placeTeams(duel);
    }

    /// <summary>Two players, side by side.</summary>
    void showSides(string location)
    {
        pvpBg.enabled = true;
        pveBg.enabled = false;
        centerObj.active = false;
        vsObj.active = true;
        player2Group.node.active = true;
        locationLabel.text = location;
        // Cleared because players side by side have no score, and a text from an earlier replay
        // could otherwise remain.
        scoreTitle.text = "";
        scoreLabel.text = "";
    }

    void showCenter(Sprite? sign)
    {
        // The centre and the versus sign exclude each other.
        centerObj.active = true;
        vsObj.active = false;
        centerImage.sprite = sign;
    }

    /// <summary>
    /// A missing player leaves an empty name and TIER_NONE.
    /// </summary>
    static void showPlayer(SharedReplayPlayer? player, bool isOfGuilds, Text name, Text guild, TierStar tier)
    {
        (name.text, guild.text) = (player?.name ?? "", $"[{player?.guildName}]");
        (guild.node.active, tier.node.active) = (isOfGuilds, !isOfGuilds);
        tier.setTier(player?.tier ?? TIER.TIER_NONE);
    }

    /// <summary>A player against the game.</summary>
    /// <param name="boss">0 where both sides are the player's teams.</param>
    void showPlace(string location, int boss, Vector2[] positions)
    {
        // Relies on _data and its misc being set, which the guards in showShared have checked. The
        // boss id also picks the background: 0 gives pvp, and any other value gives pve.
        pvpBg.enabled = boss == 0;
        pveBg.enabled = boss != 0;
        centerObj.active = false;
        vsObj.active = false;
        // There is no second player to name. A clear time below 1 ms counts as none and is written
        // as dashes.
        player2Group.node.active = false;
        (locationLabel.text, name1Label.text) = (location, _data!.player1?.name ?? "");
        (guild1Label.node.active, tier1Star.node.active) = (false, false);
        (scoreTitle.text, scoreLabel.text) = (DBC.text.clear_time, _data.misc!.clearMs < 1 ? "---" : timeutil.M_S_MS(_data.misc.clearMs));
        if (boss == 0) placeTeams(_data, positions);
        else placeBoss(_data, positions, boss);
    }

    void onResultClick()
    {
        Setting.user.previewResult = resultBtn.selected;
        updateResult();
    }

    void updateResult()
    {
        // Both labels stay hidden for a shared replay, for a player who does not want to know, and
        // when winnerId matches neither camp.
        bool isTold = _rta != null && Setting.user.previewResult;
        (win1Label.active, win2Label.active) = (isTold && _rta!.winnerId == _rta.camp1.id, isTold && _rta!.winnerId == _rta.camp2.id);
        // Laid out after names, guilds, stars and win labels have been set, so that the groups fit
        // what is visible now.
        player1Group.layout();
        player2Group.layout();
    }

    void onWatchClick()
    {
        // A duel is passed on whole, a shared replay only by its id.
        if (_rta != null) sys.dispatch(ReplayEvent.ENTER_RTA, _rta);
        else sys.dispatch(ReplayEvent.ENTER, _data!.replayId);
        close();
    }
}
