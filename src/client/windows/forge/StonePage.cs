using runtime.monster;
using runtime.rune;
using static WindowReinforce.TAB_TYPE;

/// <summary>What stones do to the rune. They lie on their shelf below its values; each page is one kind of work with them.</summary>
public sealed class StonePage : ForgePage
{
    [Part] Text grindNameLabel, grindQualityLabel, grindCostLabel;
    [Part] AttrDisplayRenderer grindMainAttr, grindPrefixAttr;
    [Part] Node grindCostGroup, resetLevelObj;
    [Part] Button operateBtn;
    [Part] StoneShelf shelf;
    [Part] public InfuseWork infuseWork;
    [Part] RemakeWork remakeWork;

    StoneWork work => forge.curTab is CONVERT or AMPLIFY ? infuseWork : remakeWork;

    protected override void bind()
    {
        shelf.onChoice = onStoneChoice;
        foreach (var each in (StoneWork[])[infuseWork, remakeWork]) each.join(this, shelf);
        operateBtn.onClick = onOperateClick;
        operateBtn.onDisableClick = onOperateDisable;
    }

    public override void refresh()
    {
        if (curRune == null) return;
        infuseWork.unselect();
        updateGrind();
        updateStoneCount();
        showWork();
        forge.updateCost();
    }

    void updateGrind()
    {
        if (curRune is not { } rune) return;
        forge.showRune(rune);
        describe(rune, grindNameLabel, grindQualityLabel);
        show(grindMainAttr, rune.mainAttr);
        grindPrefixAttr.node.active = rune.prefixAttr != null;
        if (rune.prefixAttr != null) show(grindPrefixAttr, rune.prefixAttr);
        work.refresh();
    }

    static void show(AttrDisplayRenderer row, object attr)
    {
        row.data = attr;
        row.refresh();
    }

    void updateStoneCount()
    {
        if (curRune is { } rune) shelf.refresh(rune, forge.curTab, work.arrangeStones);
    }

    public void showWork()
    {
        infuseWork.node.active = work == infuseWork;
        remakeWork.node.active = work == remakeWork;
        resetLevelObj.active = false;
        work.show();
    }

    public void setOperate(string label, bool isClosed)
    {
        operateBtn.label = label;
        operateBtn.disabled = isClosed;
    }

    /// <summary>A reseter takes the main value back as well.</summary>
    public void showReset(DisplayAttr main)
    {
        resetLevelObj.active = true;
        show(grindMainAttr, main);
    }

    void onStoneChoice()
    {
        work.onStoneChoice();
        checkCost();
    }

    public override void checkCost()
    {
        grindCostGroup.active = shelf.chosen != null;
        if (curRune != null && shelf.chosen is { } stone) showCost(grindCostLabel, work.cost(stone));
    }

    void onOperateClick()
    {
        if (curRune is not { } rune) return;
        if (forge.curTab == REFORGE ? !forge.choice.offer() : !forge.choice.offerFor(rune)) work.start(shelf.chosen);
    }

    void onOperateDisable()
    {
        if (curRune != null && work.whyNot() is { } reason) View.open(WINDOW_ID.ALERT, reason);
    }

    /// <summary>The stone has done its work.</summary>
    public void checkGrind()
    {
        forge.celebrate();
        infuseWork.clearPreview();
        updateGrind();
        forge.updateCost();
        updateStoneCount();
        infuseWork.clearPreview();
        work.showResult();
    }

    public void resetInfuse()
    {
        shelf.unselect();
        work.arrangeStones();
        shelf.reposition();
    }
}
