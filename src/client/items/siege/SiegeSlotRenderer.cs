/*
 * Draws one defence and decides which buttons it offers. The data is a PresetSlot of a plan, a
 * Slot of a keep in the war or a SiegeFormation; refresh stores it in the matching field, clears
 * the other two and calls the update method for it. These methods share showTeam for monsters and
 * record and showButtons for what can be done. The click handlers read the same three fields
 * later, so they act on whatever the row shows at that moment.
 */
using commdef;
using runtime.monster;
using runtime.siege;

/// <summary>One defence of a keep or a base, with everything that the player can do about it.</summary>
public sealed partial class SiegeSlotRenderer : ListItem
{
    [Part] HorizontalGroup nameGroup;
    [Part] TierStar tierStar;
    [Part] Text nameLabel, takerNameLabel, recordLabel;
    [Part] DataListVirtual monsterList;
    [Part] Button spectateBtn, attackBtn, testBtn, modifyBtn, registerBtn, infoBtn;
    [Part] Image camp2Icon, camp3Icon;
    [Part] Box defeatedImage, recordObj;

    /// <summary>One of them is shown.</summary>
    PresetSlot? _preset;
    Slot? _slot;
    SiegeFormation? _formation;

    /// <summary>
    /// This asserts that a siege exists. In refresh it may be used only after the null check, which
    /// is why the buttons and names are filled below that check.
    /// </summary>
    static runtime.siege.Data siege => Runtime.siege!;
    static WarInfo? war => Runtime.siege?.warInfo;

    protected override void onAwake()
    {
        spectateBtn.onClick = onSpectate;
        attackBtn.onClick = onAttack;
        attackBtn.onDisableClick = onCantAttack;
        modifyBtn.onClick = onModify;
        infoBtn.onClick = () => View.open(WINDOW_ID.SIEGEDEFLOG, data);
        testBtn.onClick = () => View.open(WINDOW_ID.PRESIEGE, data);
        registerBtn.onClick = () => View.open(WINDOW_ID.SIEGE_RESERVE, _slot);
        monsterList.registerDeco(["major"]);
        monsterList.onClick = onMonsterClicked;
    }

    public override void refresh()
    {
        // All three are set before the early return, so the clicks never see a defence from
        // earlier data.
        _preset = data as PresetSlot;
        _formation = data as SiegeFormation;
        _slot = data as Slot;
        if (Runtime.siege == null) return;
        if (_preset != null) updatePreset(_preset);
        else if (_formation != null) updateFormation(_formation);
        else if (_slot != null) updateSlot(_slot);
        nameGroup.layout();
        spectateBtn.node.active = attacking != null;
    }

    /// <summary>The mate who is attacking here now.</summary>
    AttackingMember? attacking => _slot == null ? null : attackingOf(_slot);
    static AttackingMember? attackingOf(Slot slot) => siege.getAttacking(slot.keepId, slot.userId, slot.formationId);
    bool isAttacker => siege.getMember(Runtime.user.id)?.attacker != null;

    /// <summary>
    /// Without a formation the list is emptied and the record hidden. The old text may stay in the
    /// label, since it isn't seen.
    /// </summary>
    void showTeam(SiegeFormation? formation)
    {
        SiegeTeams.show(monsterList, formation?.team.members ?? []);
        recordObj.active = formation?.hasTotalRecord == true;
        if (formation != null) recordLabel.text = strutil.format(DBC.text.n_win_n_lose, formation.totalWinCount, formation.totalLoseCount);
    }

    /// <summary>
    /// What isn't named is hidden, so each call describes the full set of buttons, and a call
    /// without arguments hides these four.
    /// </summary>
    void showButtons(bool attack = false, bool test = false, bool modify = false, bool register = false)
    {
        attackBtn.node.active = attack;
        testBtn.node.active = test;
        modifyBtn.node.active = modify;
        registerBtn.node.active = register;
    }

    /// <summary>
    /// The player modifies his own defences and tries out those of others; exactly one of the two
    /// buttons shows.
    /// </summary>
    void showOwn(long userId) => showButtons(test: userId != Runtime.user.id, modify: userId == Runtime.user.id);

    void updatePreset(PresetSlot preset)
    {
        // The owner may no longer be in the guild. Tier and name are then hidden, but the team is
        // still looked up.
        var owner = Runtime.guild?.getMember(preset.userId);
        tierStar.node.active = owner != null;
        nameLabel.node.active = owner != null;
        nameLabel.text = owner?.name ?? "";
        takerNameLabel.text = "";
        if (owner != null) tierStar.setTier(owner.arenaTier);
        camp2Icon.node.active = camp3Icon.node.active = defeatedImage.active = false;
        showTeam(siege.getAllyFormation(preset.userId, preset.formationId));
        showOwn(preset.userId);
    }

    static (TIER, string) getStranger(long userId)
    {
        var player = siege.getParticipant(userId, 0);
        return (player.tier, player.name);
    }

    /// <summary>Before a war there are no camps yet, but mates are known anyway.</summary>
    void showOwner(long userId)
    {
        tierStar.node.active = nameLabel.node.active = true;
        // The guild is asked first, so a mate has a name even without a war. Anyone else is looked
        // up among the participants.
        var (tier, name) = Runtime.guild?.getMember(userId) is { } mate ? (mate.arenaTier, mate.name) : getStranger(userId);
        tierStar.setTier(tier);
        nameLabel.text = name;
    }

    void updateFormation(SiegeFormation formation)
    {
        showOwner(formation.userId);
        camp2Icon.node.active = camp3Icon.node.active = false;
        showTeam(formation);
        // Only an enemy defence can count as beaten here, and without a war the answer is no.
        bool beaten = formation.isEnemy && war?.isPostAttacked(formation.campId, formation.userId, formation.id) == true;
        (defeatedImage.active, takerNameLabel.text) = (beaten, beaten ? DBC.text.be_attacked : "");
        if (!formation.isEnemy) showOwn(formation.userId);
        else showButtons(attack: !beaten);
        // The inner assignment comes first: selected takes the value of inPostPhase, and disabled
        // becomes its opposite. In the post phase the button is thus selected and enabled, at
        // other times neither.
        attackBtn.disabled = !(attackBtn.selected = siege.inPostPhase);
    }

    void updateSlot(Slot slot)
    {
        showOwner(slot.userId);
        showTeam(slot.formation);
        // The buttons start hidden, because the method may return early when the keep isn't known
        // or the siege isn't in war.
        showButtons();
        takerNameLabel.text = "";
        if (war?.getKeep(slot.keepId) is not { } keep) return;
        var (next, previous) = war.getOppositeCamps(keep.campId);
        // Sorting by camp type ties each icon to the same side: camp2Icon gets the lower type and
        // camp3Icon the higher, whichever order the war names them in.
        int[] camps = [.. ((int[])[next, previous]).OrderBy(war.getCampType)];
        foreach (var (icon, camp) in ((Image[])[camp2Icon, camp3Icon]).Zip(camps))
            (icon.color, icon.node.active) = (SiegeHelper.getRealColorByCamp(war.getCampType(camp)), slot.getAttacker(camp) != null);
        bool isOwn = keep.campId == war.blueCampId;
        // An own defence may have fallen to either of the two other camps, and the first in the
        // sorted order is preferred. For an enemy defence only a win by the player's camp counts.
        var taker = isOwn ? slot.getAttacker(camps[0]) ?? slot.getAttacker(camps[1]) : slot.getAttacker(war.blueCampId);
        bool beaten = war.isPostAttacked(keep.campId, slot.userId, slot.formationId);
        defeatedImage.active = taker != null || beaten;
        if (!Runtime.siegeInWar) return;
        // A known victor is named. Without one, an enemy defence beaten after the war gets the
        // general words, and otherwise the label stays empty.
        takerNameLabel.text = taker != null ? siege.getParticipant(taker.userId, taker.campId).name : beaten && !isOwn ? DBC.text.be_attacked : "";
        if (isOwn) showButtons(test: taker == null);
        else showButtons(attack: taker == null && !beaten, register: siege.inNormalWar && taker == null && attacking == null);
        // The button is disabled here and not hidden, because a click on a disabled one goes to
        // onCantAttack, which tells the reason.
        attackBtn.disabled = siege.phase == SIEGE_PHASE.HALFTIME || slot.formation == null || !keep.getBlueAttackable() || !keep.getBlueVisible() || !isAttacker;
        attackBtn.selected = siege.inPostPhase;
        // The register button is lit as soon as anyone stands in the queue for this defence.
        registerBtn.selected = siege.getRegisterList(slot.keepId, slot.userId, slot.formationId) is { Count: > 0 };
    }

    void onMonsterClicked(int index)
    {
        // An index outside the list or an empty place gives no Monster, and the tap is ignored.
        if (monsterList.datas?.ElementAtOrDefault(index) is not Monster monster) return;
        // An enemy formation, or a slot whose owner isn't known to be a member, belongs to a
        // stranger. Its monster opens in the brief window from the data at hand, while that of a
        // mate is asked for by owner, formation and index.
        bool isStranger = _formation?.isEnemy == true || _slot != null && Runtime.guild?.isMember(_slot.userId) != true;
        if (isStranger) View.open(WINDOW_ID.MONSTER_BRIEF, monster);
        else sys.dispatch(SiegeEvent.PEEK_MONSTER, _preset?.userId ?? _slot?.userId ?? _formation!.userId,
            _preset?.formationId ?? _slot?.formationId ?? _formation!.id, index);
    }
}
