/// <summary>Where the buttons of the hall lead.</summary>
public partial class CanvasHall
{
    void bindButtons()
    {
        monsterBtn.onClick = openMonsters;
        mapBtn.onClick = openMap;
        widgetChat.button = chatBtn;
        lead(summonBtn, WINDOW_ID.SUMMON);
        lead(strengthenBtn, WINDOW_ID.MODIFY);
        lead(mailBtn, WINDOW_ID.MAIL);
        lead(eventBtn, WINDOW_ID.EVENT);
        lead(welfareBtn, WINDOW_ID.WELFARE);
        lead(paymentBtn, WINDOW_ID.PAYMENT);
        lead(settingBtn, WINDOW_ID.SETTING);
        lead(shopBtn, WINDOW_ID.SHOP);
        lead(collectionBtn, WINDOW_ID.COLLECTION);
        lead(challengeBtn, WINDOW_ID.CHALLENGE);
        lead(questBtn, WINDOW_ID.WEEKLYQUEST);
        lead(missionBtn, WINDOW_ID.MISSION);
        lead(socialBtn, WINDOW_ID.SOCIAL);
        lead(guildBtn, WINDOW_ID.GUILD);
        lead(itemBtn, WINDOW_ID.INVENTORY);
        lead(storageBtn, WINDOW_ID.BANK);
        lead(craftBtn, WINDOW_ID.CRAFT);
    }

    static void lead(Button button, WINDOW_ID window) => button.onClick = () => View.open(window);

    static void openMonsters()
    {
        if (Runtime.monster.bag.Count == 0) View.prompt(DBC.text.no_monster_in_bag);
        else View.open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT);
    }

    static void openMap()
    {
        View.open(WINDOW_ID.WORLDMAP);
        View.open(WINDOW_ID.WORLDUI);
    }
}
