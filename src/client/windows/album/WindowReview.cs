/*
 * Shows the review scores of one kind of monster and lets the player send a score for an area.
 * onOpen draws the kind and calls query; the answer comes back through updateScore, and a sent
 * review through onReviewSent, which asks again so that the new score shows. reviewStatus outlives
 * each refill and decides whether recent or total figures are drawn.
 */
using dbc;
using runtime.monster;

/// <summary>What players think of a kind of monster, for each part of the game.</summary>
public sealed class WindowReview : WindowBase
{
    [Part] Text nameLabel;
    [Part] Image attributeIcon, starBar;
    [Part] DataListVirtual tagList, areaList;
    [Part] Button recentBtn, totalBtn;

    PanelReview _editPanel;
    MonsterTemplate? _template;
    /// <summary>The monster stands on the stage for this window alone.</summary>
    bool hasBrought;
    /// <summary>0 for what they said lately, 1 for all.</summary>
    int reviewStatus;

    protected override void onAwake()
    {
        base.onAwake();
        areaList.registerDeco([ITEM_DECORATER.STATUS]);
        areaList.type = LIST_SELECT_TYPE.NO_SELECT;
        (recentBtn.onClick, totalBtn.onClick) = (showRecent, showTotal);
        _editPanel = PanelBase.createModal<PanelReview>("panel_review", node);
    }

    protected override void onOpen()
    {
        _template = DBC.monsters.GetValueOrDefault(initParam as int? ?? 0);
        // Emptied before the template check and the query, so that rows of the kind shown before
        // do not linger until the answer comes.
        areaList.fill([]);
        show(1);
        if (_template == null) return;
        nameLabel.text = _template.name;
        attributeIcon.sprite = Config.sprite.getSchoolIcon(_template.school);
        starBar.sprite = Config.sprite.stars[_template.defaultStar];
        tagList.fill([.. _template.tags.Cast<object>()]);
        sys.listen(MonsterEvent.OPEN_EDIT_REVIEW, edit);
        // It stands on the stage already, unless a page full of cells lies below.
        hasBrought = Runtime.monster.sceneShowId == 0 && !View.isOpen(WINDOW_ID.FISSION) && !View.isOpen(WINDOW_ID.FISSIONX);
        if (hasBrought) sys.dispatch(HallEvent.SHOW_MONSTER, _template.id);
        query();
    }

    protected override void onClose()
    {
        // Only a monster that this window put on the stage is taken off; one that stood there
        // before stays.
        if (hasBrought) sys.dispatch(HallEvent.HIDE_MONSTER);
        hasBrought = false;
    }

    void query() => sys.dispatch(MonsterEvent.QUERY_REVIEW, _template!.id);

    void showRecent() => show(0);
    void showTotal() => show(1);

    void show(int status)
    {
        reviewStatus = status;
        (recentBtn.selected, totalBtn.selected) = (status == 0, status == 1);
        areaList.decorateAll(ITEM_DECORATER.STATUS, status);
    }

    public void updateScore(MonsterReviewVO review)
    {
        // A late answer for a kind shown earlier is dropped, and so is any answer while _template
        // is null.
        if (review.templateId != _template?.id) return;
        areaList.fill(review.areas);
        areaList.decorateAll(ITEM_DECORATER.STATUS, reviewStatus);
    }

    public void onReviewSent()
    {
        _editPanel.hide();
        query();
    }

    void edit(MonsterReviewAreaVO area)
    {
        _editPanel.setData(area);
        _editPanel.popup();
    }
}
