using runtime.loot;
using runtime.mail;

/// <summary>Things that were bought or sent.</summary>
public sealed partial class PanelChest
{
    public void showPack(PackItem pack)
    {
        begin();
        var panel = showItem();
        int count = pack.count;
        switch (pack.type)
        {
            case PACK_TYPE.DIAMOND: panel.setDiamond(count); break;
            case PACK_TYPE.GOLD: panel.setGold(count); break;
            case PACK_TYPE.BATTERY: panel.setBattery(count); break;
            case PACK_TYPE.TOKEN: panel.setToken(count); break;
            case PACK_TYPE.LUCKYCHARM: panel.setLuckycharm(count); break;
            case PACK_TYPE.DOUBLE_EXP_MAIL: panel.setExpBooster(count); break;
            case PACK_TYPE.SCROLL: panel.setScroll(pack.id, count); break;
            case PACK_TYPE.SCROLL_PIECE: panel.setScrollPiece(pack.id, count); break;
            case PACK_TYPE.RAINBOWMON: panel.setRainbowmon(pack.id, pack.star, count); break;
            case PACK_TYPE.DEVILMON: panel.setDevilMon(count); break;
            case PACK_TYPE.SUBSCRIBE: panel.setSubscribe(pack.id); break;
            case PACK_TYPE.INVITATION: panel.setInvitation(count); break;
            case PACK_TYPE.EVOLVEMON: panel.setEvolvemon(pack.star, count); break;
            case PACK_TYPE.DEVILMON4: panel.setDevilmonLesser(count); break;
            case PACK_TYPE.ESSENCE: panel.setEssence(pack.id, count); break;
            case PACK_TYPE.BLESS_S3: panel.setBlessing3S(1); break;
            case PACK_TYPE.SOULMON: panel.setSoulmon(count); break;
            default: itemGroup.active = false; break;
        }
        finish();
    }

    public void showMailLoot(MailAttachment mail)
    {
        runeGroup.active = monsterGroup.active = sellGroup.active = false;
        var panel = showItem();
        if (mail.type == commdef.MAIL_ITEM_TYPE.MI_LUCKYCHARM) panel.setLuckycharm(mail.count);
        else if (mail.type == commdef.MAIL_ITEM_TYPE.MI_VOUCHER) panel.setVoucher(mail.voucherId, mail.count);
        finish();
    }
}
