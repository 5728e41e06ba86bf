/*
 * Draws one defence in a list from which defences are picked for a keep. The data may be a Slot, a
 * PresetSlot or a MemberFormation; key brings all three down to a user and a formation id, and
 * refresh gathers name, level, tier, record and monsters for show. A MemberFormation brings these
 * itself, while the other two are looked up in the siege and the guild.
 */
using runtime.monster;
using runtime.siege;

/// <summary>A defence that goes into a keep or out of it with a tap.</summary>
public sealed class SiegeFormationRenderer : ListItem
{
    [Part] Box contentObj, selectObj;
    [Part] Text nameLabel, winLabel;
    [Part] TierStar tierMedal;
    [Part] DataListVirtual monsterList;
    [Part] Image cantuseIcon;

    bool alwaysActive;

    (long userId, int formationId) key => data switch
    {
        Slot slot => (slot.userId, slot.formationId),
        PresetSlot slot => (slot.userId, slot.formationId),
        MemberFormation idle => (idle.userId, idle.formationId),
        _ => default
    };

    protected override void onAwake()
    {
        monsterList.registerDeco(["major"]);
        // Taps on a monster are handed to the row's own button, so that touching the team acts
        // like touching the row. Holding one peeks at the monster instead.
        monsterList.onClick = _ => button?.onClick?.Invoke();
        monsterList.onKeep = onMonsterKeep;
    }

    public override void refresh()
    {
        contentObj.active = data != null;
        button?.disabled = data == null;
        var (userId, formationId) = key;
        if (data is MemberFormation idle) show(idle.tier, idle.level, idle.name, idle.winCount, idle.loseCount, idle.monsters);
        else if (data != null && Runtime.siege is { } siege)
        {
            // A formation that isn't found counts as no wins, no losses and an empty team.
            var formation = siege.getAllyFormation(userId, formationId);
            var (won, lost, monsters) = (formation?.totalWinCount ?? 0, formation?.totalLoseCount ?? 0, formation?.team.members);
            // The pattern with var matches whatever comes back, so a Slot never goes on to the
            // guild lookup. A PresetSlot does, and if its owner isn't a member the labels stay as
            // they are.
            if (data is Slot && siege.getParticipant(userId, 0) is var owner) show(owner.tier, owner.level, owner.name, won, lost, monsters);
            else if (Runtime.guild?.getMember(userId) is { } member) show(member.arenaTier, member.level, member.name, won, lost, monsters);
        }
        cantuseIcon.node.active = !canSelect();
    }

    void show(commdef.TIER tier, int level, string name, int won, int lost, Monster?[]? monsters)
    {
        tierMedal.setTier(tier);
        nameLabel.text = $"{strutil.param(DBC.text.lv_n, level)} {name}";
        winLabel.text = strutil.format(DBC.text.n_win_n_lose, won, lost);
        SiegeTeams.show(monsterList, monsters ?? []);
    }

    /// <summary>The keep has rules for who may come in.</summary>
    public override bool canSelect() => data is not MemberFormation { isRuleMatch: false };

    protected override void updateSelect(bool value) => updateSelectBg(value);
    /// <summary>
    /// The background is lit by a selection or by the "active" decoration. With alwaysActive set,
    /// losing the selection doesn't put it out.
    /// </summary>
    void updateSelectBg(bool isSelected) => selectObj.active = isSelected || alwaysActive;

    public override void decorate(string decorater, int value)
    {
        if (decorater != "active") return;
        alwaysActive = value > 0;
        updateSelectBg(false);
    }

    void onMonsterKeep(int index)
    {
        // Without data the key would be (0, 0), which names no defence, so nothing is sent.
        if (data != null) sys.dispatch(SiegeEvent.PEEK_MONSTER, key.userId, key.formationId, index);
    }
}
