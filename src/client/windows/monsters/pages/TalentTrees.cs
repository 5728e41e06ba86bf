/*
 * Shows the talent trees of the current monster and lets the player move points in them before
 * anything is sent. refresh picks a tab and openTree fills the grid; a click opens the talent
 * panel, and learn and unlearn change the level of a talent locally. Each change ends in
 * redrawTalents, which recomputes the monster and redraws lists, totals and buttons. The
 * difference between talentPoint and talentPointServer decides whether the page offers to confirm
 * and revert or to forget. Confirming and forgetting leave as events that carry the id of the
 * monster.
 */
using System.Globalization;
using runtime.common;
using runtime.monster;

/// <summary>
/// What the monster can still learn. Points are spent here first and can be taken back; the server learns of them when the
/// player confirms.
/// </summary>
public sealed class TalentTrees : MonsterPage
{
    [Part] Node hasTalents, noTalents, normalGroup, pendingGroup;
    [Part] DataListVirtual talentTabs, talentGrid;
    [Part] Image talentLine;
    [Part] Text talentTotal, talentPoints, forgetCost;
    [Part] CountBar soulBar;
    [Part] Button talentConfirm, talentRevert, talentForget, stackBtn;

    PanelTalent talentPanel = null!;
    /// <summary>The tree that is open; 0 before one was chosen.</summary>
    public int curMonsterTag;

    protected override void bind()
    {
        talentPanel = createCard<PanelTalent>("panel_talent", window.talentAnchor);
        talentPanel.onPanelHide = leaveTalent;
        talentTabs.onSelect = openTree;
        talentGrid.onClick = showTalent;
        stackBtn.tooltip = leftOf(DBC.text.soulevel, DBC.text.soulevel_desc);
        talentConfirm.onClick = confirmTalents;
        talentRevert.onClick = revertTalents;
        talentForget.onClick = forgetTalents;
    }

    /// <summary>
    /// Runs when the panel hides, so no cell stays selected without its panel.
    /// </summary>
    void leaveTalent() => talentGrid.selectedIndex = -1;

    public override void close()
    {
        // The panel hangs on an anchor of the window, not on this page, so it has to be hidden
        // separately.
        if (talentPanel.visible) talentPanel.hide();
    }

    public override void refresh()
    {
        var monster = curMonster!;
        var template = monster.template;
        monster.refreshTalent();
        forgetCost.text = strutil.grouped(forgetPrice);
        hasTalents.active = template.familyId != DBC.monsterConstants.rainbowmonFamily && template.tags.Length > 0;
        noTalents.active = !hasTalents.active;
        talentTabs.fill([.. monster.getTalentGroupList()]);
        // The open tag is kept from one monster to the next. If the new monster lacks it, IndexOf
        // gives -1 and Max turns that into the first tab.
        int tab = Math.Max(0, Array.IndexOf(template.tags, curMonsterTag));
        // Muted, so openTree has to be called by hand to fill the grid.
        talentTabs.setSelectIndexMute(tab);
        openTree(tab);
    }

    /// <summary>
    /// The last price holds for all further times: with three entries and five times forgotten, the
    /// index is Min(5, 2) = 2. An empty table makes it free.
    /// </summary>
    int forgetPrice => DBC.talentForgets.Length == 0 ? 0 : DBC.talentForgets[Math.Min(curMonster!.talentForgetTimes, DBC.talentForgets.Length - 1)].costDiamond;

    void openTree(int tab)
    {
        // A tab past the end gives tag 0 and a missing monster gives null. Both fail the pattern,
        // and the tree that was open stays the current one.
        if (curMonster?.template.tags.ElementAtOrDefault(tab) is not (> 0 and var tag)) return;
        curMonsterTag = tag;
        talentLine.color = Config.color.monsterTags[tag];
        if (curMonster.getTalentGroup(tag) is not { } group) return;
        talentGrid.fill(group.tree);
        talentTotal.text = group.getTotalPoint().ToString(CultureInfo.InvariantCulture);
        showPoints();
    }

    void showPoints()
    {
        var monster = curMonster!;
        int points = monster.talentPoint, confirmed = monster.talentPointServer;
        // With 5 points confirmed and 3 left here, the number is lime and the changes are pending;
        // with 5 and 5 it is yellow. If none are confirmed, the number keeps its own colour.
        bool isPending = points != confirmed;
        string number = points.ToString(CultureInfo.InvariantCulture);
        if (confirmed != 0) number = strutil.warp(number, isPending ? Config.color.lime : Config.color.yellow);
        talentPoints.text = strutil.param(DBC.text.unspend_talent_n, number);
        soulBar.count = monster.soulLevel;
        if (talentPanel.visible) talentPanel.refresh();
        // Forgetting is offered only for an own monster with spent points and no pending change,
        // so the two button groups are not active together.
        normalGroup.active = window.isOwn && !isPending && monster.usedTalentPoint > 0;
        pendingGroup.active = isPending;
    }

    void showTalent(int row)
    {
        // The tree can hold empty cells; a click on one gives null and ends here.
        if (talentGrid.datas?.ElementAtOrDefault(row) is not TalentVO talent) return;
        talentPanel.cantOperate = !window.isOwn;
        talentPanel.popup();
        talentPanel.showTalent(talent);
    }

    public void learn(TalentVO talent)
    {
        // A talent that is neither maxed nor learnable is passed over without a message.
        if (talent.isMaxed()) View.error(pb_monster.S_TALENT_EVOLVE.Types.ERROR_CODE.ALREADY_MAX_TALENT_STAR);
        else if (talent.canLearn())
        {
            talent.increase();
            redrawTalents();
        }
    }

    public void unlearn(TalentVO talent)
    {
        // The order decides the answer: a learned successor prompts even if this talent has no
        // pending point. Points that the server has confirmed cannot be taken back here, hence the
        // silent return. The costlier look at the rows comes last.
        if (curMonster!.getTalent(talent.template.nextTalent)?.level > 0) View.prompt(DBC.text.talent_next_required);
        else if (talent.level == talent.serverLevel) return;
        else if (carries(talent)) View.prompt(DBC.text.talent_under_required);
        else
        {
            talent.decrease();
            redrawTalents();
        }
    }

    /// <summary>A row stays open only while the rows before it hold enough points.</summary>
    bool carries(TalentVO talent)
    {
        // Max throws on an empty array, so this must run while the talent still has its point.
        var learned = curMonster!.getTalentGroup(talent.template.tag)!.tree.Where(static other => other?.level > 0).ToArray();
        // Goes from the deepest learned row up to the one just after the talent; rows before that
        // do not count its points. The sum still includes the point about to go, hence the <=.
        // With 5 points per star, row 3 needs 10 before it: a sum of 10 blocks the step, 11 allows
        // it.
        for (int line = learned.Max(static other => other!.template.line); line > talent.template.line; line--)
            if (learned.Sum(other => other!.template.line < line ? other.level : 0) <= DBC.talentConstants.talentPointPerStar * (line - 1)) return true;
        return false;
    }

    void redrawTalents()
    {
        // The monster is recomputed first, because the totals and points below are read from it.
        curMonster!.refreshTalent();
        talentTabs.validate();
        talentGrid.validate();
        talentTotal.text = curMonster.talentUsedInTag(curMonsterTag).ToString(CultureInfo.InvariantCulture);
        showPoints();
    }

    void revertTalents()
    {
        curMonster?.revertTalent();
        if (curMonster != null) redrawTalents();
    }

    void confirmTalents()
    {
        // The id is bound when the question is asked, so the answer concerns that monster even if
        // another has been chosen meanwhile.
        if (curMonster is { } monster) View.confirm(DBC.text.learn_talent_confirm, Handler.make(sendTalents, monster.id));
    }

    void forgetTalents()
    {
        if (curMonster is not { } monster) return;
        string question = strutil.param(DBC.text.talent_forget_cost_alert, strutil.grouped(forgetPrice));
        // The amount to pay and the amount in the question come from the same property, so they
        // agree. As in confirmTalents, the id is bound now.
        View.open(WINDOW_ID.BUY, new BuyData { content = question, diamond = forgetPrice, onYes = Handler.make(askToForget, monster.id) });
    }

    static void sendTalents(int monster) => sys.dispatch(MonsterEvent.TALENT_CONFIRM, monster);
    static void askToForget(int monster) => sys.dispatch(MonsterEvent.TALENT_FORGET, monster);
}
