/*
 * Puts one monster on the stage and lets the player drag it, change its school, step through the
 * collection, read reviews or start a trial battle. Each way of choosing ends in show, which sets
 * curTemplate and curMonster together, redraws the info, buttons and logo, and dispatches
 * SHOW_MONSTER. The stage itself is reached through events, so closing must dispatch HIDE_MONSTER.
 * The trial runs from onDemo through a confirmation and a cover of the screen to enterDemo.
 */
using commdef;
using dbc;
using Monster = runtime.monster.Monster;

/// <summary>A monster of the album on the stage, in the colour of each school that its family knows. Players may try it out in a battle.</summary>
public sealed class WindowModel : WindowBase
{
    const float STARTING_DELAY = 1;

    [Part] Button modelToucher, prevBtn, nextBtn, demoBtn, reviewBtn, logoBtn, getBtn;
    [Part] Button[] attributeButtons;
    [Part] Image logoImage;
    [Part] MonsterInfoRect infoRect;

    MonsterTemplate? curTemplate;
    Monster? curMonster;

    protected override void onAwake()
    {
        base.onAwake();
        modelToucher.useMoveLimit = true;
        modelToucher.onClick = greet;
        modelToucher.onKeep = walk;
        modelToucher.onPress = onDragStart;
        modelToucher.addDrag(onDrag);
        for (int i = 0; i < attributeButtons.Length; i++)
        {
            // A fresh local in each turn gives each button its own school; a captured i would have
            // reached the array's length by the time of a click. Buttons and
            // WindowCollection.schools are matched by index.
            var school = WindowCollection.schools[i];
            attributeButtons[i].onClick = () => updateMonster(school);
        }
        (prevBtn.onClick, nextBtn.onClick) = (showPrevious, showNext);
        demoBtn.onClick = onDemo;
        reviewBtn.onClick = openReviews;
        getBtn.onClick = order;
    }

    protected override void onOpen()
    {
        BaseTooltip.enableSubTooltip = true;
        infoRect.hasMax = true;
        infoRect.hasAwake = true;
        infoRect.hasPhysique = false;
        getBtn.node.active = Runtime.user.isGm;
        sys.listen(MonsterEvent.STANCE_SWITCH, showStance);
        curTemplate = null;
        // A template is taken as it is, an int is looked up as an id, and a missing or other
        // parameter is looked up as 0. If nothing is found, curTemplate stays null and the arrows
        // and school buttons do nothing.
        if ((initParam as MonsterTemplate ?? DBC.monsters.GetValueOrDefault(initParam as int? ?? 0)) is { } template) show(template);
    }

    protected override void onClose()
    {
        (curTemplate, curMonster) = (null, null);
        BaseTooltip.enableSubTooltip = false;
        sys.dispatch(HallEvent.HIDE_MONSTER);
    }

    public void showMonster(int familyId, SCHOOL school)
    {
        if (DBC.getCollectableByFamilyAndSchool(familyId, school) is { } template) show(template);
    }

    void updateMonster(SCHOOL school)
    {
        if (curTemplate != null && school != curTemplate.school) showMonster(curTemplate.familyId, school);
    }

    void show(MonsterTemplate template)
    {
        (curTemplate, curMonster) = (template, new(template.id, 1, template.defaultStar));
        infoRect.setMonster(curMonster);
        for (int i = 0; i < attributeButtons.Length; i++)
        {
            attributeButtons[i].node.active = DBC.getCollectableByFamilyAndSchool(template.familyId, WindowCollection.schools[i]) != null;
            attributeButtons[i].selected = WindowCollection.schools[i] == template.school;
        }
        logoBtn.node.active = !string.IsNullOrEmpty(template.brandLogo);
        if (logoBtn.node.active)
        {
            logoImage.sprite = Atlas.symbol?.get(template.brandLogo);
            logoBtn.tooltip = new() { position = TOOLTIP_POSITION.RIGHT, text = template.brandDesc };
        }
        sys.dispatch(HallEvent.SHOW_MONSTER, template.id);
    }

    void showPrevious() => step(-1);
    void showNext() => step(1);

    /// <summary>Through its school, round and round.</summary>
    void step(int by)
    {
        if (curTemplate == null || DBC.collectableMonstersBySort.GetValueOrDefault(curTemplate.school) is not { Count: > 0 } all) return;
        int place = all.IndexOf(curTemplate);
        // Adding Count keeps the remainder from going negative: with 5 monsters, a step back from
        // place 0 gives (0 - 1 + 5) % 5 = 4. A monster missing from the list has place -1, so back
        // starts at the last and forward at the first.
        show(all[place < 0 ? by < 0 ? all.Count - 1 : 0 : (place + by + all.Count) % all.Count]);
    }

    void showStance()
    {
        if (curMonster != null) sys.dispatch(HallEvent.SHOW_MONSTER_STANCE, curMonster.templateId, curMonster.stance);
    }

    void openReviews()
    {
        if (curTemplate != null) View.open(WINDOW_ID.REVIEW, curTemplate.id);
    }

    void onDemo() => View.confirm(DBC.text.demo_start_alert, Handler.make(beginDemo));

    void beginDemo()
    {
        block(true);
        View.masker.cover(STARTING_DELAY, enterDemo);
    }

    void enterDemo()
    {
        block(false);
        // The window may have been closed while the screen was being covered. The block is lifted
        // before this check, or it would outlast the window.
        if (!added) return;
        sys.dispatch(HallEvent.HIDE_MONSTER);
        if (curTemplate != null) sys.dispatch(PrepareEvent.ENTER_DEMO, curTemplate.id);
    }

    /// <summary>For those who look after the game.</summary>
    void order() => sys.dispatch(GameEvent.SERVER_CMD, $".monster {curTemplate?.id} 6 60 1");

    static void greet() => sys.dispatch(ModelEvent.PLAY_VICTORY);
    static void walk() => sys.dispatch(ModelEvent.PLAY_WALK);
    static void onDragStart(Touch touch) => sys.dispatch(ModelEvent.DRAG_START, touch, 0);
    static void onDrag(Touch touch) => sys.dispatch(ModelEvent.DRAG, touch, 0);
}
