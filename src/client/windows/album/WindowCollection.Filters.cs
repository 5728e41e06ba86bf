using commdef;

/// <summary>The index of the album: what a monster is good for, whom it leads, and what its skills do.</summary>
public sealed partial class WindowCollection
{
    /// <summary>Those that monsters have.</summary>
    readonly MONSTER_TAG[] tagArray = [MONSTER_TAG.NONE, .. new[]
    {
        MONSTER_TAG.INITIATOR, MONSTER_TAG.NUKER, MONSTER_TAG.DISABLER, MONSTER_TAG.DISRUPTOR, MONSTER_TAG.SUPPORT, MONSTER_TAG.TANK, MONSTER_TAG.CARRY
    }.Where(static tag => DBC.montags.ContainsKey((int)tag))];
    static readonly LEADER_SPELL_SCOPE[] leaderScopeArray = Enum.GetValues<LEADER_SPELL_SCOPE>();
    static readonly LEADER_SPELL_EFFECT[] leaderTypeArray = Enum.GetValues<LEADER_SPELL_EFFECT>();

    [Part] Button tagBtn, leaderScopeBtn, leaderTypeBtn, buffEffectBtn, otherEffectBtn;
    [Part] Box tagMenu, leaderScopeMenu, leaderTypeMenu;
    [Part] DataListVirtual tagList, leaderScopeList, leaderTypeList;

    PanelFilterBuff _buffPanel;
    PanelFilterSkill _effectPanel;

    /// <summary>Those that the tables know.</summary>
    MONSTER_TAG[] tags = [];
    int curTagId;
    LEADER_SPELL_SCOPE curLeaderScope;
    LEADER_SPELL_EFFECT curLeaderType;
    BUFF_TYPE[] curBuffs = [];
    SPELL_EFFECT[] curEffects = [];
    ATTACK_MODIFIER[] curAttacks = [];

    static dbc.UIText texts => DBC.text;

    void bindFilters()
    {
        tags = [.. tagArray.Where(static tag => tag == 0 || DBC.montags.ContainsKey((int)tag))];
        tagList.datas = [.. tags];
        leaderScopeList.datas = [.. leaderScopeArray];
        leaderTypeList.datas = [.. leaderTypeArray];
        tagList.onClick = onTag;
        leaderScopeList.onClick = onScope;
        leaderTypeList.onClick = onType;
        tagBtn.onClick = showTags;
        leaderScopeBtn.onClick = showScopes;
        leaderTypeBtn.onClick = showTypes;
        tagMenu.active = leaderScopeMenu.active = leaderTypeMenu.active = false;
        (_buffPanel, _effectPanel) = (PanelBase.createModal<PanelFilterBuff>("panel_filter_buff", node),
            PanelBase.createModal<PanelFilterSkill>("panel_filter_skill", node));
        (buffEffectBtn.onClick, otherEffectBtn.onClick) = (_buffPanel.popup, _effectPanel.popup);
    }

    void resetFilters()
    {
        curTagId = 0;
        curLeaderScope = default;
        curLeaderType = default;
        curBuffs = [];
        curEffects = [];
        curAttacks = [];
        foreach (var list in (DataListVirtual[])[tagList, leaderScopeList, leaderTypeList])
        {
            list.refresh();
            list.setSelectIndexMute(0);
        }
        (_buffPanel.visible, _effectPanel.visible) = (false, false);
        _buffPanel.clearSelections();
        _effectPanel.clearSelections();
        showFilters();
    }

    void showFilters()
    {
        tagBtn.label = curTagId == 0 ? texts.monster_tag : DBC.montags[curTagId].name;
        leaderScopeBtn.label = curLeaderScope == default ? texts.leader_scope : DBC.getDefname(DEFNAMES.LEADER_SCOPE_TYPE, curLeaderScope);
        leaderTypeBtn.label = curLeaderType == default ? texts.leader_type : DBC.getDefname(DEFNAMES.LEADER_EFFECT_TYPE, curLeaderType);
        buffEffectBtn.label = count(curBuffs.Length, texts.buff_or_debuff);
        otherEffectBtn.label = count(curEffects.Length + curAttacks.Length, texts.other_effect);
    }

    static string count(int chosen, string nothing) => chosen == 0 ? nothing : strutil.param(texts.n_option_selected, chosen);

    void change()
    {
        showFilters();
        refreshList();
    }

    void showTags() => View.popui(tagMenu);
    void showScopes() => View.popui(leaderScopeMenu);
    void showTypes() => View.popui(leaderTypeMenu);

    void onTag(int row)
    {
        View.hidePopui();
        curTagId = (int)tags[row];
        change();
    }

    void onScope(int row)
    {
        View.hidePopui();
        curLeaderScope = leaderScopeArray[row];
        change();
    }

    void onType(int row)
    {
        View.hidePopui();
        curLeaderType = leaderTypeArray[row];
        change();
    }

    void onBuffs(BUFF_TYPE[] buffs)
    {
        curBuffs = buffs;
        change();
    }

    void onEffects(SPELL_EFFECT[] effects)
    {
        curEffects = effects;
        change();
    }

    void onAttacks(ATTACK_MODIFIER[] attacks)
    {
        curAttacks = attacks;
        change();
    }
}
