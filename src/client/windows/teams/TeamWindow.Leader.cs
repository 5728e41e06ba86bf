/*
 * Keeps one leading place per team, picks it by a tap and follows it when monsters move.
 * showSelectLeaderLayer raises the blocker, onLeaderClicked finds the tapped slot, and setLeader
 * writes the choice to leaders, the slots and the team's builder. joinTeam and moveLeader hand out
 * or carry the lead, and dropAbsentLeaders clears a leader whose place is empty. These automatic
 * changes happen only while leaderBtn's node is active.
 */
using runtime.monster;

/// <summary>Where the first place does not decide, the player chooses who leads each team.</summary>
public abstract partial class TeamWindow
{
    const int nobody = -1;

    /// <summary>One for each team.</summary>
    [Part] protected Button? leaderBtn, leader2Btn;
    /// <summary>Lies over everything while he chooses.</summary>
    [Part] protected Box? blocker;

    /// <summary>Where in his team each leader stands.</summary>
    readonly int[] leaders = [0, 0];
    /// <summary>Whose leader is being chosen.</summary>
    int choosingTeam;

    bool choosesLeader => leaderBtn is { node.active: true };
    protected int leaderOf(int team) => leaders[team];

    protected void bindLeader()
    {
        leaderBtn!.onClick = () => showSelectLeaderLayer(0);
        leader2Btn?.onClick = () => showSelectLeaderLayer(1);
        EventTriggerListener.Get(blocker!).setUp(onLeaderClicked);
    }

    int teamOf(int slot) => getTeam(slot).team == _team2 ? 1 : 0;
    bool isLeader(int slot) => leaders[teamOf(slot)] == getTeam(slot).place;
    IEnumerable<PrepareSlot> slotsOf(int team) => mySlots.Values.Where(slot => teamOf(slot.slot) == team);
    /// <summary>
    /// A monster without a leaderEffect cannot lead, nor can one whose effect does not suit the
    /// label's scene, so leaderLabel needs its scene before this is asked.
    /// </summary>
    bool canLead(Monster? monster) => monster?.leaderEffect is { } effect && MonsterHelper.checkLeaderAffect(leaderLabel._scene, effect.scope);

    void showSelectLeaderLayer(int team)
    {
        choosingTeam = team;
        var candidates = slotsOf(team).Where(slot => canLead(slot.ally)).ToList();
        foreach (var slot in candidates) slot.shake(true);
        blocker!.active = candidates.Count > 0;
        if (candidates.Count == 0) View.prompt(DBC.text.cant_select_leader_empty);
    }

    void onLeaderClicked(Touch touch)
    {
        if (EventTriggerListener.Get(blocker!).isSecondHalf) return;
        // The tap's position is brought into each slot's own coordinates before the test. A tap
        // beside the team changes no leader but still ends the choosing below.
        if (slotsOf(choosingTeam).FirstOrDefault(slot => slot.ally != null && slot.node is Box box && box.rect.holds(box.toLocal(touch.position))) is { } chosen)
        {
            setLeader(choosingTeam, getTeam(chosen.slot).place);
            onTeamChanged();
        }
        blocker!.active = false;
        foreach (var slot in mySlots.Values) slot.shake(false);
    }

    protected void setLeader(int team, int place)
    {
        leaders[team] = place;
        // With nobody (-1) no place matches, so all the team's slots lose the mark.
        foreach (var slot in slotsOf(team)) slot.setLeader(getTeam(slot.slot).place == place);
        (team == 0 ? _builder : _team2)!.setManualLeader(place);
    }

    /// <summary>A team without a leader takes the next one who can.</summary>
    protected void joinTeam(Monster monster)
    {
        int slot = curSlot;
        addMonster(monster, slot, true);
        offerLead(slot);
    }

    void offerLead(int slot)
    {
        if (choosesLeader && leaders[teamOf(slot)] == nobody && canLead(mySlots.GetValueOrDefault(slot)?.ally)) setLeader(teamOf(slot), getTeam(slot).place);
    }

    /// <summary>He stays the leader wherever he goes in his team.</summary>
    void moveLeader(int from, int to, bool swapped)
    {
        if (!choosesLeader) return;
        if (teamOf(from) == teamOf(to))
        {
            // In a single team, a leader moved from slot 1 to slot 3 makes 3 the leading place.
            // Had the one in slot 3 led and the two swapped, 1 would lead.
            if (isLeader(from)) setLeader(teamOf(to), getTeam(to).place);
            else if (swapped && isLeader(to)) setLeader(teamOf(from), getTeam(from).place);
            return;
        }
        // Across teams a leader does not take the lead along: each slot gives it up where it had
        // it, then whoever stands there now may take a vacant lead.
        foreach (int slot in (int[])[from, to])
        {
            if (isLeader(slot)) setLeader(teamOf(slot), nobody);
            offerLead(slot);
        }
    }

    /// <summary>An empty place leads nobody.</summary>
    void dropAbsentLeaders()
    {
        if (!choosesLeader) return;
        foreach (var (team, builder) in teams.Index())
            if (leaders[team] != nobody && builder.getMonsterIn(leaders[team]) == null) setLeader(team, nobody);
    }
}
